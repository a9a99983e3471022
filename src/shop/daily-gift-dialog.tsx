/*
 * Shows the free gift and, where ads are available, a ladder of video gifts that are claimed one
 * after the other. A claim goes through the purchase store first; only then does a flight start,
 * which animates the gift from its picture to a counter at the top. The flight is local state and
 * purely visual, so closing the dialog halfway doesn't undo a gift. The buttons follow the
 * observed stores, and so change by themselves after a claim.
 */
import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { AdsStore } from "../ads/ads-store";
import { logAdBtn } from "../ads/log-ad-btn";
import { watchVideo } from "../ads/watch-video";
import { addressOf } from "../base/address-of";
import { pause, systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { CoinStore } from "../economy/coin-store";
import { CurrencyUtils } from "../economy/currency-utils";
import { PropertyStore } from "../economy/property-store";
import { propPictures } from "../economy/reward-kinds";
import { SoundUtil } from "../feedback/sound-util";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { VideoIcon } from "../kit/icons";
import { AddCoinWidget } from "../kit/visual-feast/add-coin-widget";
import { S } from "../texts/s";
import { FreeGiftCountdown } from "./free-gift-countdown";
import { type FreeGift, freeCoins, videoGifts } from "./free-gifts";
import { InnerShadowButton, PurchaseBuyButton } from "./purchase-buy-button";
import { PurchaseItemContainer } from "./purchase-item-container";
import { purchaseStore } from "./purchase-store";
import { CoinCounter, WalletCounter } from "./wallet-counter";
import "./daily-gift-dialog.css";

/** The free gift, and the day's ladder of gifts for videos. */
export const showDailyGiftDialog = (): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>((close) => <DailyGiftDialog close={close} />, "daily_gift", {
    barrierColor: 0xb3000000,
  });

/**
 * The gift decides which counter is shown. The balance from before the claim is kept here because
 * the store already holds the new one, while the coin counter has to start from the old.
 */
interface Flight {
  readonly gift: FreeGift;
  readonly coinsBefore: number;
}

const DailyGiftDialog = observer(({ close }: { close: () => void }) => {
  const store = purchaseStore();
  const coins = Injector.provide(CoinStore);
  const props = Injector.provide(PropertyStore);
  const ads = Injector.provide(AdsStore);
  const page = useRef<HTMLDivElement>(null);
  const counter = useRef<HTMLImageElement>(null);
  // The picture elements by gift object, filled by the ref callbacks in item. React passes null
  // when an element goes away, so a lookup can find null as well as undefined.
  const pictures = useRef(new Map<FreeGift, HTMLImageElement | null>());
  const [flight, setFlight] = useState<Flight>();
  // `void` makes the effect return undefined: React would take a returned promise for a cleanup
  // function.
  useEffect(() => void store.refresh(), [store]);

  /** Animates a gift that is already credited. */
  const fly = async (gift: FreeGift, coinsBefore: number) => {
    // The counter exists only during a flight. The pause gives React time to render it, so that
    // counter.current is set when it is read as the target below.
    setFlight({ gift, coinsBefore });
    await pause(systemClock, 100);
    const from = pictures.current.get(gift);
    // The dialog may have been closed during the pause; then there is nothing left to animate.
    if (!page.current || !from) return;
    systemClock.after(200, Injector.provide(SoundUtil).playOnCoin);
    // A reward is treated as either coins or rotates, so the sum is the amount of the one that
    // isn't 0: coin 0 and rotate 2 let two rotate pictures fly.
    const { coin, rotate } = gift.reward;
    const way = { from, target: counter.current };
    await AddCoinWidget.runAnimation(
      page.current,
      coin ? coinPicture : propPictures.rotate,
      coin + rotate,
      way,
    );
    await pause(systemClock, 300);
    // Another gift may have been claimed during the animation. Its flight has replaced this one
    // and must stay.
    setFlight((shown) => (shown?.gift === gift ? undefined : shown));
  };

  const claimFree = async () => {
    logAdBtn("clk", "free_coin");
    // Read before the claim, as the balance includes the gift afterwards. If the store refuses the
    // claim, nothing flies.
    const { balance } = coins;
    if (await store.claimFree()) void fly(freeCoins, balance);
  };

  const claimForVideo = async (gift: FreeGift) => {
    logAdBtn("clk", "free_coin");
    if (!(await watchVideo(ads, "free_coin"))) return;
    // Read only after the video, so that changes to the balance in the meantime count, but still
    // before the gift is credited. The flight isn't awaited: the button's promise ends with the
    // claim.
    const { balance } = coins;
    await store.claimForVideo(gift);
    void fly(gift, balance);
  };

  const item = (gift: FreeGift, button: ReactNode) => (
    <PurchaseItemContainer
      picture={gift.picture}
      pictureRef={(picture) => void pictures.current.set(gift, picture)}
      text={`+${gift.reward.coin || gift.reward.rotate}`}
    >
      {button}
    </PurchaseItemContainer>
  );

  return (
    <div ref={page} className="gifts">
      <div className="gifts-counter">
        {flight?.gift.reward.rotate ? (
          <WalletCounter name={S.purchase_exchange_rotate} picture={propPictures.rotate} pictureRef={counter}>
            {CurrencyUtils.toW(props.rotate)}
          </WalletCounter>
        ) : (
          flight && <CoinCounter balance={coins.balance} start={flight.coinsBefore} pictureRef={counter} />
        )}
      </div>
      <section className="gradient-box gifts-panel">
        <DialogCloseButton onTap={close} />
        <h1>
          <FitText smallest={12}>{S.daily}</FitText>
        </h1>
        {item(
          freeCoins,
          <FreeGiftButton claimFree={claimFree} claimForVideo={() => claimForVideo(freeCoins)} />,
        )}
        {ads.hasAds && (
          <ol className="gifts-ladder">
            {videoGifts.map((gift, step) => (
              <li key={gift.picture} data-state={stateOf(step, store.watchAdEarnCoinProgress)}>
                {item(
                  gift,
                  <LadderButton
                    state={stateOf(step, store.watchAdEarnCoinProgress)}
                    onTap={() => claimForVideo(gift)}
                  />,
                )}
              </li>
            ))}
          </ol>
        )}
      </section>
    </div>
  );
});

const coinPicture = "assets/images/game_over/coin.webp";

interface FreeGiftButtonProps {
  claimFree: () => Promise<void>;
  claimForVideo: () => Promise<void>;
}

const FreeGiftButton = observer(({ claimFree, claimForVideo }: FreeGiftButtonProps) => {
  // A countdown comes before everything else. Without one, the gift is free when due, and
  // otherwise costs a video; if there are no ads either, it is shown as claimed.
  const { isFreeGiftDue, freeGiftAt } = purchaseStore();
  if (freeGiftAt !== undefined) return <FreeGiftCountdown target={freeGiftAt} />;
  if (!isFreeGiftDue && !Injector.provide(AdsStore).hasAds) return <Claimed />;
  return (
    <PurchaseBuyButton onTap={isFreeGiftDue ? claimFree : claimForVideo} forVideo={!isFreeGiftDue}>
      {!isFreeGiftDue && <VideoIcon />}
      <FitText>{S.claim}</FitText>
    </PurchaseBuyButton>
  );
});

type StepState = "claimed" | "next" | "later";

/**
 * The progress counts the claimed steps, and steps start at 0. With a progress of 2, steps 0 and 1
 * are claimed, 2 is next, and 3 is for later.
 */
const stateOf = (step: number, claimed: number): StepState =>
  step < claimed ? "claimed" : step === claimed ? "next" : "later";

function LadderButton({ state, onTap }: { state: StepState; onTap: () => Promise<void> }) {
  if (state === "claimed") return <Claimed />;
  if (state === "next") {
    return (
      <PurchaseBuyButton onTap={onTap} forVideo>
        <VideoIcon />
        <FitText>{S.free}</FitText>
      </PurchaseBuyButton>
    );
  }
  // What remains is "later": a locked button without onTap, so the steps can't be claimed out of
  // order.
  return (
    <InnerShadowButton>
      <img src={addressOf("assets/images/ranking/lock.png")} alt="" height="20" />
      <FitText>{S.free}</FitText>
    </InnerShadowButton>
  );
}

const Claimed = () => (
  <span className="gifts-claimed">
    <FitText>{S.claimed}</FitText>
  </span>
);
