import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect } from "react";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import type { Rect } from "../../canvas/geometry";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { useHasArrived } from "../../navigation/navigator-view";
import { S } from "../../texts/s";
import "./daily-begin-dialog.css";

/** In milliseconds. */
const shownFor = 1500;

/** Tells what to collect, over the board, and goes by itself. */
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
  const isSeen = useHasArrived();
  useEffect(() => (isSeen ? systemClock.after(shownFor, close) : undefined), [isSeen, close]);
  const middle = board.top + board.height / 2;
  return (
    <div className="daily-begin" style={{ "--middle": `${middle}px` } as CSSProperties}>
      <ThemeDialogContainer className="daily-begin-band">
        <FitText>{S.daily_challenge_start_hint}</FitText>
        <p>
          <img src={addressOf(picture)} alt="" />x {count}
        </p>
      </ThemeDialogContainer>
    </div>
  );
});
