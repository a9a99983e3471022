import { useEffect } from "react";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { usePopGuard } from "../navigation/navigator-view";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { S } from "../texts/s";
import { BorderedText } from "./bordered-text";
import { DialogUtils } from "./dialog-utils";
import { FitText } from "./fit-text";
import "./no-more-moves-dialog.css";

/** In milliseconds, with the time in which the words appear. */
const readingTime = 1600;

/** Tells the player that nothing fits any more. It closes by itself when `act`, which runs under it, is done. */
export const showNoMoreMovesDialog = (act: () => Promise<unknown>): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <NoMoreMovesDialog act={act} close={close} />,
    "no_more_moves",
    { barrierColor: "#000000b3", transition: { name: "none", milliseconds: 0 } },
  );

function NoMoreMovesDialog({ act, close }: { act: () => Promise<unknown>; close: () => void }) {
  usePopGuard(() => false);
  useEffect(() => {
    const finish = async () => {
      try {
        await act();
      } catch (error) {
        Injector.provide(CrashlyticsUtils).recordError(error, "no more moves");
      }
      close();
    };
    Injector.provide(TimerUtil).delayed(readingTime, () => void finish());
  }, []);
  return (
    <div className="no-more-moves">
      <FitText smallest={20}>
        <BorderedText strokeWidth={3}>{S.game_over_no_space}</BorderedText>
      </FitText>
    </div>
  );
}
