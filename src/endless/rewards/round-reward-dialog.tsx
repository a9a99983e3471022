/*
 * Opens a full-screen dialog over the darkened game and keeps its promise pending until the dialog
 * closes. A RoundRewardStore, shared by the dialog's function and its component, holds the offered
 * multiplier and decides whether watching or continuing succeeded. Both ways out end in close:
 * continuing does so at once, watching after the coins have flown. The extra coins are paid
 * through the reward's multiply callback, not by the component.
 */
import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useRef } from "react";
import { AdsStore } from "../../ads/ads-store";
import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import type { GameRoundConfig } from "../../config/records/game-round-config";
import { CurrencyUtils } from "../../economy/currency-utils";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { NumAnimWidget } from "../../kit/num-anim-widget";
import { OpeningChest } from "../../kit/opening-chest";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { useHasAppeared } from "../../navigation/navigator-view";
import { S } from "../../texts/s";
import { MultiplierStrip } from "./multiplier-strip-view";
import type { RoundReports } from "./round-reports";
import { RoundRewardStore } from "./round-reward-store";
import "./round-reward-dialog.css";

interface RoundReward {
  /** Already paid. */
  readonly coins: number;
  /**
   * Its rewardMultiAnim decides whether the player stops a moving pointer or is offered a fixed
   * amount.
   */
  readonly config: GameRoundConfig;
  /** Where the chest is on the game's canvas. */
  readonly box: Rect | undefined;
  /**
   * True shows the chest in the game's bar, false hides it while the dialog has its own.
   */
  showBox(isOnCanvas: boolean): void;
  /** Pays the player more of them. */
  multiply(multiple: number): void;
}

/** Shows what a completed round has paid, and multiplies it for a video. Resolves when the player continues. */
export async function showRoundRewardDialog(reward: RoundReward, reports: RoundReports): Promise<void> {
  const store = new RoundRewardStore(Injector.provide(AdsStore), reports, (multiple) =>
    reward.multiply(multiple),
  );
  // Lets mayPop below use what only the builder can make, since close is first known there. Until
  // the builder has run, going on does nothing.
  let goOn = async () => {};
  await DialogUtils.showFullScreenDialog<void>(
    (close) => {
      goOn = async () => {
        // The dialog stays open if the store refuses to go on.
        if (await store.goOn()) close();
      };
      return <RoundRewardDialog reward={reward} reports={reports} store={store} goOn={goOn} close={close} />;
    },
    "round_reward",
    {
      // The game below is already dark, and stays so for what follows.
      barrierColor: 0x00000000,
      transition: { name: "fade", milliseconds: 600 },
      // Going back is treated like the continue button: the pop itself is refused, and goOn closes
      // the dialog if the store agrees.
      mayPop() {
        void goOn();
        return false;
      },
    },
  );
}

const coinPicture = addressOf("assets/images/game_over/coin.webp");

/** This many coins fly, whatever a video has earned. */
const shower = 25;

interface RoundRewardDialogProps {
  reward: RoundReward;
  reports: RoundReports;
  store: RoundRewardStore;
  goOn: () => Promise<void>;
  close: () => void;
}

/**
 * As an observer it renders again when the store's multiplier, offer or busy state changes.
 */
const RoundRewardDialog = observer(({ reward, reports, store, goOn, close }: RoundRewardDialogProps) => {
  const { coins, config, box } = reward;
  const isSeen = useHasAppeared();
  const page = useRef<HTMLDivElement>(null);
  const coin = useRef<HTMLImageElement>(null);
  const pointer = useRef<HTMLImageElement>(null);
  // Tied to mounting and not to rendering, because the component renders again with each new offer
  // and would otherwise report the dialog each time.
  useEffect(() => reports.didShow(), [reports]);
  // The bar's chest disappears while this one flies here.
  useEffect(() => {
    // Until the dialog has appeared, the bar keeps its chest, so that there is no moment without
    // one.
    if (!isSeen) return;
    reward.showBox(false);
    // Runs when the dialog goes away, whichever way it was closed, and gives the bar its chest
    // back.
    return () => reward.showBox(true);
  }, [isSeen, reward]);

  const watch = async () => {
    // Without a successful video the dialog stays open, and the player can try again or continue.
    if (!(await store.watch())) return;
    // Awaited before closing, because the coins start and land at elements of this dialog. Without
    // the strip there is no pointer, and from is null.
    await flyReward(page.current, { coin: shower }, { from: pointer.current, target: coin.current });
    close();
  };

  // The middle of the bar's chest, for the style sheet: a box at left 100 with width 60 gives
  // 130px. Without a box neither property is set.
  const from = box && {
    "--box-x": `${box.left + box.width / 2}px`,
    "--box-y": `${box.top + box.height / 2}px`,
  };
  return (
    <div ref={page} className="round-reward" style={from as CSSProperties}>
      <p className="round-reward-coins">
        <img ref={coin} src={coinPicture} alt="" />
        <NumAnimWidget start={coins} target={coins * store.rewardMulti}>
          {(value) => <span>{CurrencyUtils.toW(value)}</span>}
        </NumAnimWidget>
      </p>
      <div className="round-reward-gift">
        <div className="round-reward-chest" data-gone={config.rewardMultiAnim || undefined}>
          <OpeningChest delay={600} />
        </div>
        {config.rewardMultiAnim && (
          <MultiplierStrip config={config} pointer={pointer} isStopped={store.isBusy} onReach={store.offer} />
        )}
      </div>
      <div className="round-reward-buttons" inert={store.isBusy}>
        <TapEffectBtn onTap={watch} className="round-reward-watch">
          <GreenButtonContainer>
            <img src={addressOf("assets/images/game/ad.webp")} alt="" />
            {config.rewardMultiAnim ? (
              <>
                <FitText>{S.claim}</FitText>
                <bdi className="round-reward-multiple">x{store.offered}</bdi>
              </>
            ) : (
              <>
                <img src={coinPicture} alt={S.claim} />
                {coins * store.offered}
              </>
            )}
          </GreenButtonContainer>
        </TapEffectBtn>
        <TapEffectBtn onTap={goOn} className="round-reward-continue">
          <FitText>{S.extra_change_continue}</FitText>
        </TapEffectBtn>
      </div>
    </div>
  );
});
