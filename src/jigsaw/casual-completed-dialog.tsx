/*
 * Logs the end of the jigsaw and opens a full-screen dialog over a dark barrier, with a prize card
 * and a burst of animation. The function hands its close callback to the card's button and returns
 * the dialog's promise to the caller.
 */
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { SoundUtil } from "../feedback/sound-util";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { LottieWidget } from "../kit/lottie-widget";
import { ResultCard } from "../kit/result-card";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { colorful } from "../skins/themes/colorful";
import { S } from "../texts/s";
import "./casual-completed-dialog.css";

/** Shown when every level of the catalogue has been played. */
export function showCasualCompletedDialog(): Promise<void> {
  // Logged on every call and before the dialog opens, so the event doesn't depend on the player
  // closing it.
  Injector.provide(AnalyticsUtil).logEvent("casual_activity_finish");
  // The result is void: a caller can wait for the dialog but gets no choice from it.
  return DialogUtils.showFullScreenDialog<void>(
    (close) => <CasualCompletedDialog close={close} />,
    "casual_completed",
    { barrierColor: 0xbf000000, transition: { name: "fade", milliseconds: 600 } },
  );
}

/**
 * The button wraps close in a function of its own, so nothing from the tap is passed on as a
 * result. The sound hangs on the start of the animation and not on the opening, which keeps the
 * two together.
 */
const CasualCompletedDialog = ({ close }: { close: () => void }) => (
  <div className="casual-completed">
    <ResultCard
      banner="assets/images/game_over/ending_banner_5.webp"
      title={S.casual_completed}
      theme={colorful}
    >
      <div className="casual-completed-prize">
        <img src={addressOf("assets/images/task/light_effect.webp")} alt="" />
        <img src={addressOf("assets/images/casual/solved.webp")} alt="" />
      </div>
      <TapEffectBtn onTap={() => close()}>
        <GreenButtonContainer className="casual-completed-button">
          <FitText>{S.extra_change_continue}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
    </ResultCard>
    <LottieWidget
      path="assets/lottie/best_score/best_score.json"
      className="casual-completed-burst"
      onStart={() => Injector.provide(SoundUtil).playOnBestScore()}
    />
  </div>
);
