/*
 * Shows a full-screen hint over the game, placed by the rectangle of the game's own button. The
 * rectangle reaches the style sheet as custom properties, and a copy of the button opens the page
 * with the tasks. The promise comes from the dialog helper, which also supplies the `close` that
 * both kinds of tap use.
 */
import type { CSSProperties } from "react";
import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import { inflated, type Rect } from "../../canvas/geometry";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { openIfStillHere } from "../../navigation/open-if-still-here";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { S } from "../../texts/s";
import "./task-guide-dialog.css";

/** Points at the game's button for the tasks, at this place on the screen. A tap anywhere closes the dialog. */
export function showTaskGuideDialog(button: Rect): Promise<void> {
  // Logged when the dialog is requested, before it is on the screen.
  Injector.provide(AnalyticsUtil).logEvent("task_guide_dialog_imp");
  return DialogUtils.showFullScreenDialog<void>(
    (close) => <TaskGuideDialog place={inflated(button, 10)} close={close} />,
    "task_guide",
    { barrierColor: 0xb3000000, transition: { name: "fade", milliseconds: 200 } },
  );
}

function TaskGuideDialog({ place, close }: { place: Rect; close: () => void }) {
  // A left edge of 90 becomes "90px" in `--x`. The height isn't passed on. React's style type has
  // no custom properties, hence the cast below.
  const style = { "--x": `${place.left}px`, "--y": `${place.top}px`, "--width": `${place.width}px` };
  const openTasks = () => {
    const routes = Injector.provide(RouteUtils);
    const address = routePaths.task.path();
    // The page is preloaded while the dialog is still open, and the callback does the actual
    // change of page.
    return openIfStillHere(routes.preload(address), async () => {
      // Closes the dialog before the new page is pushed, so that the dialog doesn't stay in the
      // way of it.
      close();
      void routes.push(address);
    });
  };
  return (
    <div className="task-guide" style={style as CSSProperties} onClick={close}>
      <TapEffectBtn className="task-guide-button" aria-label={S.daily_task_title} onTap={openTasks}>
        <img src={addressOf("assets/images/game/task.webp")} alt="" />
      </TapEffectBtn>
      <div className="task-guide-hand">
        <img src={addressOf("assets/images/user_guide/hand.png")} alt="" />
        <img src={addressOf("assets/images/user_guide/hand_press.png")} alt="" />
      </div>
      <p className="task-guide-hint">
        <FitText smallest={12}>{S.daily_task_completed_guide}</FitText>
        <img src={addressOf("assets/images/task/done.webp")} alt="" width="24" />
      </p>
    </div>
  );
}
