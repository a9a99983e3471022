import { type CSSProperties, useEffect } from "react";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { argbToCss } from "../../base/colour";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { ThemeStore } from "../../skins/theme-store";
import { S } from "../../texts/s";
import "./daily-begin-dialog.css";

/** In milliseconds. */
const shownFor = 1500;

/** Tells what to collect, over the board, and goes by itself. */
export const showDailyBeginDialog = (picture: string, count: number, board: Rect): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <DailyBeginDialog picture={picture} count={count} board={board} close={close} />,
    "daily_begin",
    { barrierColor: "#000000a0" },
  );

interface DailyBeginDialogProps {
  picture: string;
  count: number;
  board: Rect;
  close: () => void;
}

function DailyBeginDialog({ picture, count, board, close }: DailyBeginDialogProps) {
  useEffect(() => systemClock.after(shownFor, close), [close]);
  const { dailyBeginToastBgColor, scoreFontColor } = Injector.provide(ThemeStore).gameTheme;
  const style = {
    "--middle": `${board.top + board.height / 2}px`,
    "--band": argbToCss(dailyBeginToastBgColor, 1),
    "--text": argbToCss(scoreFontColor),
  } as CSSProperties;
  return (
    <div className="daily-begin" style={style}>
      <FitText>{S.daily_challenge_start_hint}</FitText>
      <p>
        <img src={addressOf(picture)} alt="" />x {count}
      </p>
    </div>
  );
}
