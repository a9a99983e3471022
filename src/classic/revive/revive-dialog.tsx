import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useState } from "react";
import { AdsStore } from "../../ads/ads-store";
import { logAdBtn } from "../../ads/log-ad-btn";
import { watchVideo } from "../../ads/watch-video";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { argbToCss } from "../../base/colour";
import { Injector } from "../../base/injector";
import { DialogCloseButton } from "../../kit/dialog-close-button";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { useIsInFront } from "../../navigation/navigator-view";
import { ThemeStore } from "../../skins/theme-store";
import { S } from "../../texts/s";
import { ReviveCountdown } from "./revive-countdown";
import "./revive-dialog.css";

/**
 * Offers to go on with a lost game for a video. Resolves with true when the player has earned that. Games with rounds
 * say which one it ended in.
 */
export async function showReviveDialog(
  placement: "endless_revive" | "daily_revive",
  game?: { readonly round: number },
): Promise<boolean> {
  logAdBtn("imp", placement);
  const watch = () => {
    logAdBtn("clk", placement, game);
    return watchVideo(Injector.provide(AdsStore), placement);
  };
  const isEarned = await DialogUtils.showFullScreenDialog<boolean>(
    (close) => <ReviveDialog watch={watch} close={close} />,
    "revive",
    { barrierColor: 0xa0000000, mayPop: () => false },
  );
  // Whoever was led away has said nothing: the game waits, lost as it is, and makes its offer again.
  return isEarned ?? new Promise(() => {});
}

interface ReviveDialogProps {
  /** Resolves with true when the video has earned the revive. */
  watch: () => Promise<boolean>;
  close: (isEarned: boolean) => void;
}

const ReviveDialog = observer(({ watch, close }: ReviveDialogProps) => {
  const [countdown] = useState(() => new ReviveCountdown(systemClock, () => close(false)));
  const [isWatching, setWatching] = useState(false);
  const runs = useIsInFront() && !isWatching;
  useEffect(() => {
    if (runs) countdown.resumeTimer();
    return () => countdown.pauseTimer();
  }, [countdown, runs]);

  const revive = async () => {
    // The page may be drawn too late for the last moment.
    countdown.pauseTimer();
    setWatching(true);
    if (await watch()) close(true);
    else setWatching(false);
  };
  return (
    <div className="revive">
      <ThemeDialogContainer className="revive-frame">
        <h1>
          <FitText>{S.game_over_reborn_title}</FitText>
        </h1>
        <ReviveTime countdown={countdown} />
        <TapEffectBtn onTap={revive}>
          <GreenButtonContainer className="revive-watch">
            <img src={addressOf("assets/images/game/ad.webp")} alt="" />
            <FitText>{S.extra_change_continue}</FitText>
          </GreenButtonContainer>
        </TapEffectBtn>
        <DialogCloseButton onTap={() => countdown.giveUp()} />
      </ThemeDialogContainer>
    </div>
  );
});

/** It changes many times a second: all else in the dialog must have no part in that. */
const ReviveTime = observer(({ countdown }: { countdown: ReviveCountdown }) => {
  const { gameOverReviveProgressColors } = Injector.provide(ThemeStore).gameTheme;
  const [bright, deep = bright] = gameOverReviveProgressColors.map((colour) => argbToCss(colour));
  const style = { "--share": countdown.share, "--bright": bright, "--deep": deep } as CSSProperties;
  return (
    <div className="revive-time" role="timer" style={style}>
      {countdown.leftSecond}
    </div>
  );
});
