/*
 * Opens an invisible full-screen dialog that waits briefly, runs the caller's action and closes
 * with its result. The player can't dismiss it, so `finish` has to close it on success and on
 * failure alike.
 */
import { useEffect } from "react";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { DialogUtils } from "./dialog-utils";

/** In milliseconds. */
const silence = 400;

/** Blocks touches on a lost game, while its board shows why. Then calls `act`, and returns its result. */
export const showNoMoreMovesDialog = <Result,>(act: () => Promise<Result>): Promise<Result | undefined> =>
  DialogUtils.showFullScreenDialog<Result>(
    (close) => <NoMoreMovesDialog act={act} close={close} />,
    "no_more_moves",
    { barrierColor: 0, transition: { name: "none", milliseconds: 0 }, mayPop: () => false },
  );

interface NoMoreMovesDialogProps<Result> {
  act: () => Promise<Result>;
  close: (result?: Result) => void;
}

function NoMoreMovesDialog<Result>({ act, close }: NoMoreMovesDialogProps<Result>) {
  useEffect(() => {
    const finish = async () => {
      try {
        // The dialog stays open while `act` runs, so touches remain blocked until its promise
        // settles.
        close(await act());
      } catch (error) {
        // The error is reported and not passed on: the caller gets `undefined` instead of a
        // rejection.
        Injector.provide(CrashlyticsUtils).recordError(error, "no more moves");
        close();
      }
    };
    Injector.provide(TimerUtil).delayed(silence, () => void finish());
  }, []);
  return <span />;
}
