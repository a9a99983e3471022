/*
 * Shows the best scores of the week, the month and overall in an alert.
 */
import { Injector } from "../base/injector";
import { DialogUtils } from "../kit/dialog-utils";
import { RankingStore } from "../player/ranking-store";

/** The player's best scores as of today. */
export function showEndlessHistoryDialog(): Promise<boolean> {
  // Read once on opening: the text stays as it is if a score changes meanwhile.
  const { week, month, highest } = Injector.provide(RankingStore).endlessHistory;
  const content = (
    <p className="debug-lines">{`week:${week.score}\nmonth:${month.score}\nhighest:${highest.score}`}</p>
  );
  return DialogUtils.showSimpleAlertDialog("Classic history", { content, barrierDismissible: false });
}
