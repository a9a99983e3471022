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
 * Offers to continue a lost game for a video. Resolves with true if the player has earned that. Games with rounds pass
 * the one in which they ended.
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
  // A link has closed the dialog without a choice: the lost game stays as it is, and makes the offer again.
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
    // At the last moment, the countdown could still end before the next render.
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

/** A component of its own, because it renders many times a second. */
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
