import { useEffect, useState } from "react";
import { AdsStore } from "../../ads/ads-store";
import { logAdBtn } from "../../ads/log-ad-btn";
import { watchVideo } from "../../ads/watch-video";
import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import { CoinStore } from "../../economy/coin-store";
import { SoundUtil } from "../../feedback/sound-util";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { VideoIcon } from "../../kit/icons";
import { LottieWidget } from "../../kit/lottie-widget";
import { NumAnimWidget } from "../../kit/num-anim-widget";
import { ResultCard } from "../../kit/result-card";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { usePopGuard } from "../../navigation/navigator-view";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { S } from "../../texts/s";
import { target } from "./challenge-game-store";
import "./challenge-result-dialog.css";

const coin = "assets/images/game_over/coin.webp";

interface ChallengeResult {
  readonly isWon: boolean;
  readonly collected: number;
  /** What the day collects. */
  readonly item: string;
}

/** How the day's challenge went. Resolves with what the player wants now. */
export async function showChallengeResult(result: ChallengeResult): Promise<"restart" | "home"> {
  const choice = await DialogUtils.showFullScreenDialog<"restart" | "home">(
    (close) => (result.isWon ? <Won close={close} /> : <Lost result={result} close={close} />),
    "game_over",
    { barrierColor: "#000000a0" },
  );
  return choice ?? "home";
}

/** The day's coins are the player's already. A video doubles them. */
function Won({ close }: { close: (choice: "home") => void }) {
  const [coins, setCoins] = useState(target);
  const { hasAds } = Injector.provide(AdsStore);
  usePopGuard(() => false);
  useEffect(() => {
    Injector.provide(SoundUtil).playOnCelebrate();
    if (hasAds) logAdBtn("imp", "daily_challenge");
  }, [hasAds]);
  const double = async () => {
    const services = { ads: Injector.provide(AdsStore), analytics: Injector.provide(AnalyticsUtil) };
    if (!(await watchVideo(services, "daily_challenge"))) return;
    void Injector.provide(CoinStore).rewarded(target, "daily_challenge");
    Injector.provide(SoundUtil).playOnCoin();
    setCoins(2 * target);
  };
  const canDouble = hasAds && coins === target;
  return (
    <div className="challenge-result">
      <ResultCard banner="assets/images/game_over/ending_banner_1.webp" title={S.daily_challenge_success}>
        <p className="challenge-result-tip">{canDouble && S.daily_challenge_exchange_hint}</p>
        <div className="challenge-result-square">
          <img src={addressOf(coin)} alt="" />
          <NumAnimWidget target={coins}>{(value) => value}</NumAnimWidget>
        </div>
        <TapEffectBtn onTap={canDouble ? double : () => close("home")}>
          <GreenButtonContainer className="challenge-result-main">
            {canDouble && <VideoIcon />}
            <FitText>{S.claim}</FitText>
            {canDouble && <span className="challenge-result-multiple">x2</span>}
          </GreenButtonContainer>
        </TapEffectBtn>
        {canDouble && (
          <TapEffectBtn className="challenge-result-other" onTap={() => close("home")}>
            <FitText>{S.claim}</FitText>
          </TapEffectBtn>
        )}
      </ResultCard>
      <LottieWidget
        path="assets/lottie/celebrate.json"
        delay={300}
        className="challenge-result-celebration"
      />
    </div>
  );
}

interface LostProps {
  result: ChallengeResult;
  close: (choice: "restart" | "home") => void;
}

function Lost({ result: { collected, item }, close }: LostProps) {
  usePopGuard(() => false);
  useEffect(() => Injector.provide(SoundUtil).playOnScore(), []);
  return (
    <div className="challenge-result">
      <ResultCard banner="assets/images/game_over/daily_banner_failed.webp" title={S.daily_challenge_failed}>
        <p className="challenge-result-tip">
          {S.daily_challenge_over_fail_hint(target - collected)}
          <img src={addressOf(item)} alt="" />
          {S.daily_challenge_over_fail_hint_2}
        </p>
        <div className="challenge-result-square">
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
          <FitText>{S.extra_change_continue}</FitText>
        </TapEffectBtn>
      </ResultCard>
    </div>
  );
}
