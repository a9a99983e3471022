/*
 * Shows a band over the board with the picture and number of the items to collect, coloured by the
 * current theme. showDailyBeginDialog opens it and resolves when it closes, which a timer does
 * without any tap from the player.
 */
import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect } from "react";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { argbToCss, gradientToCss } from "../../base/colour";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { useIsInFront } from "../../navigation/navigator-view";
import { ThemeStore } from "../../skins/theme-store";
import { S } from "../../texts/s";
import "../../kit/gradient-box.css";
import "./daily-begin-dialog.css";

/** In milliseconds. */
const shownFor = 1500;

/** Shows what to collect, over the board, and closes by itself. */
export const showDailyBeginDialog = (picture: string, count: number, board: Rect): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <DailyBeginDialog picture={picture} count={count} board={board} close={close} />,
    "daily_begin",
    { barrierColor: 0xa0000000 },
  );

interface DailyBeginDialogProps {
  picture: string;
  count: number;
  board: Rect;
  close: () => void;
}

const DailyBeginDialog = observer(({ picture, count, board, close }: DailyBeginDialogProps) => {
  const isInFront = useIsInFront();
  // The time runs only while the dialog is in front. If something covers it, the cleanup cancels
  // the timer, and the full 1500 ms start again once it is back in front.
  useEffect(() => (isInFront ? systemClock.after(shownFor, close) : undefined), [isInFront, close]);
  const skin = Injector.provide(ThemeStore).gameTheme;
  const background = argbToCss(skin.dailyBeginToastBgColor, 1);
  // The band's position and colours go to the stylesheet as custom properties. A board with top
  // 200 and height 300 gives a middle of 350px. The fill is a gradient between two equal colours,
  // because CSS takes a gradient, but not a plain colour, as a background image.
  const style = {
    "--middle": `${board.top + board.height / 2}px`,
    "--fill": `linear-gradient(${background}, ${background})`,
    "--edge": gradientToCss(skin.gameOverBgBorderGradientColors),
    color: argbToCss(skin.scoreFontColor),
  } as CSSProperties;
  return (
    <div className="daily-begin" style={style}>
      <div className="gradient-box daily-begin-band">
        <FitText>{S.daily_challenge_start_hint}</FitText>
        <p>
          <img src={addressOf(picture)} alt="" />x {count}
        </p>
      </div>
    </div>
  );
});
