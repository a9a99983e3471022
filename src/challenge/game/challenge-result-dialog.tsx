/*
 * Shows the result of a day's challenge over the whole screen and hands back where the player
 * wants to go next. showChallengeResult picks the won or the lost view from the game's state, and
 * both views finish by calling close with a Choice, which becomes the result of the promise. The
 * won view first claims the coins through the game's store and lets them fly to the counter, and
 * closes only after that, so the caller doesn't move on during the animation.
 */
import { useEffect, useRef, useState } from "react";
import { AdsStore } from "../../ads/ads-store";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import { SoundUtil } from "../../feedback/sound-util";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { HomeIcon, VideoIcon } from "../../kit/icons";
import { LottieWidget } from "../../kit/lottie-widget";
import { NumAnimWidget } from "../../kit/num-anim-widget";
import { ResultCard } from "../../kit/result-card";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { S } from "../../texts/s";
import { monthItem } from "../rules/challenge-pictures";
import { type ChallengeGameStore, target } from "./challenge-game-store";
import "./challenge-result-dialog.css";

export const celebrationPath = "assets/lottie/celebrate.json";

// In milliseconds, from when the result appears.
const beforeSound = 250;
/**
 * The confetti follows the sound by 750 ms.
 */
const beforeConfetti = 1000;

const coin = "assets/images/game_over/coin.webp";

/** "home after a video": the player has just watched one, so no other ad follows. */
type Choice = "restart" | "home" | "home after a video";

/** Shows the result of the day's challenge. Resolves with the player's choice. Coins fly to the counter. */
export async function showChallengeResult(
  game: ChallengeGameStore,
  counter: Rect | undefined,
): Promise<Choice> {
  const choice = await DialogUtils.showFullScreenDialog<Choice>(
    (close) =>
      game.isWon ? <Won game={game} counter={counter} close={close} /> : <Lost game={game} close={close} />,
    "game_over",
    { barrierColor: 0xa0000000, transition: { name: "fade", milliseconds: 100 }, mayPop: () => false },
  );
  // A dialog that ends without a choice counts as going home, so callers needn't handle an empty
  // result.
  return choice ?? "home";
}

interface WonProps {
  game: ChallengeGameStore;
  /**
   * Where the coins fly to. It may be undefined, and is then passed on to flyReward as it is.
   */
  counter: Rect | undefined;
  close: (choice: Choice) => void;
}

/** The day's coins are already paid. A video doubles them. */
function Won({ game, counter, close }: WonProps) {
  const page = useRef<HTMLDivElement>(null);
  const picture = useRef<HTMLImageElement>(null);
  // Starts at 20, the coins already paid for the win. A video watched to its end sets it to 40,
  // and the number on the card moves to the new value.
  const [coins, setCoins] = useState(target);
  // Decides between two layouts. With ads, the main button offers the video and a second one
  // claims without it. Without ads, the main button alone is shown and claims the plain 20 coins.
  const { hasAds } = Injector.provide(AdsStore);
  // The effect returns the function that cancels the timer, so a result closed within the first
  // 250 ms plays no sound.
  useEffect(() => systemClock.after(beforeSound, Injector.provide(SoundUtil).playOnCelebrate), []);

  const claim = async (withVideo: boolean) => {
    // This is the number of coins and hides the picture path of the same name inside the function.
    // claimDay gives 20 without a video and 40 with one.
    const coin = await game.claimDay(withVideo);
    // 0 means that the claim is already taken, as on a second tap while the coins fly, or that the
    // video was closed early. The dialog stays open, and after a closed video the player can
    // choose again, because claimDay has released the claim.
    if (coin === 0) return;
    setCoins(coin);
    // Has to finish before close is called, since the coins start from the picture on this page.
    await flyReward(page.current, { coin }, { from: picture.current, target: counter });
    game.play.countCoins(coin);
    close(withVideo ? "home after a video" : "home");
  };
  return (
    <div ref={page} className="challenge-result">
      <ResultCard banner="assets/images/game_over/ending_banner_1.webp" title={S.daily_challenge_success}>
        <p className="challenge-result-tip">{hasAds && S.daily_challenge_exchange_hint}</p>
        <div className="challenge-result-square gives-way">
          <img ref={picture} src={addressOf(coin)} alt="" />
          <NumAnimWidget target={coins}>{(value) => value}</NumAnimWidget>
        </div>
        <TapEffectBtn onTap={() => claim(hasAds)}>
          <GreenButtonContainer className="challenge-result-main">
            {hasAds && <VideoIcon />}
            <FitText>{S.claim}</FitText>
            {hasAds && <bdi>x2</bdi>}
          </GreenButtonContainer>
        </TapEffectBtn>
        {hasAds && (
          <TapEffectBtn className="challenge-result-other" onTap={() => claim(false)}>
            <FitText>{S.claim}</FitText>
          </TapEffectBtn>
        )}
      </ResultCard>
      <LottieWidget path={celebrationPath} delay={beforeConfetti} className="celebration" />
    </div>
  );
}

interface LostProps {
  game: ChallengeGameStore;
  close: (choice: Choice) => void;
}

/**
 * Takes the number of items as it is when the view is drawn. With 13 collected, the hint speaks of
 * 7 missing and the square shows 13 / 20. Outside the lesson at least one item is missing here,
 * because 20 would have made the game a won one.
 */
function Lost({ game: { collected, day }, close }: LostProps) {
  const item = monthItem(day);
  useEffect(() => systemClock.after(beforeSound, Injector.provide(SoundUtil).playOnScore), []);
  return (
    <div className="challenge-result" data-lost>
      <ResultCard banner="assets/images/game_over/daily_banner_failed.webp" title={S.daily_challenge_failed}>
        <p className="challenge-result-tip">
          {S.daily_challenge_over_fail_hint(target - collected)}
          <img src={addressOf(item)} alt="" />
          {S.daily_challenge_over_fail_hint_2}
        </p>
        <div className="challenge-result-square gives-way">
          <img src={addressOf(item)} alt="" />
          <bdo dir="ltr">
            {collected} / {target}
          </bdo>
        </div>
        <TapEffectBtn onTap={() => close("restart")}>
          <GreenButtonContainer className="challenge-result-main">
            <FitText>{S.game_over_restart}</FitText>
          </GreenButtonContainer>
        </TapEffectBtn>
        <TapEffectBtn className="challenge-result-other" onTap={() => close("home")}>
          {/* The text alone would sound as if the lost game could be continued. */}
          <span className="challenge-result-home">
            <HomeIcon />
            <FitText>{S.extra_change_continue}</FitText>
          </span>
        </TapEffectBtn>
      </ResultCard>
    </div>
  );
}
