/*
 * Lays out the page of the running activity: the scene with the plant, the time left, the progress
 * within the current group, and the button that opens the game. The page passes one shared
 * controller to its parts, and those that read its state are observers, so a change renders just
 * the parts that use it. On mounting, it asks the controller to update and, on a first visit,
 * opens the explanation. A cover lies over everything while the resources load or after they have
 * failed.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { AchievementBtn } from "../../daily/awards/achievement-btn";
import { RemoteZipLoadDialog } from "../../jigsaw/remote-zip-load-dialog";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BorderedText } from "../../kit/bordered-text";
import { FitText } from "../../kit/fit-text";
import { LoadingBlocks } from "../../kit/loading-blocks";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { type LoadWidget, useDebugWidget } from "../../kit/use-debug-widget";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { preferenceKeys } from "../../storage/preference-keys";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { inCapitals } from "../../texts/in-capitals";
import { S } from "../../texts/s";
import type { ActivityController } from "../activity-controller";
import { provideActivityController } from "../provide-activity-controller";
import { showActivityHowToPlay } from "./activity-how-to-play";
import { ActivityScene } from "./activity-scene";
import "../../kit/design-size.css";
import "./activity-progress-page.css";

/**
 * Also the props of the debug widget, which therefore works on the same controller as the page.
 */
interface ControllerProps {
  controller: ActivityController;
}

/** The running activity's garden, with a button that starts the next level. */
export const ActivityProgressPage = observer(({ loadDebug }: { loadDebug: LoadWidget<ControllerProps> }) => {
  // Calling this at each render is fine: the provider creates the controller once, so the effect
  // below doesn't run again for a new one.
  const controller = provideActivityController();
  const DebugWidget = useDebugWidget(loadDebug);
  useEffect(() => {
    // A link may open this page before home has started an activity.
    void controller.afterFinishLevel();
    void explainOnce();
  }, [controller]);
  return (
    <div className="activity-progress design-size">
      <ActivityScene controller={controller} />
      <header>
        <BackBtnV2 />
        <TapEffectBtn aria-label={S.setting_how_to_play} onTap={() => void showActivityHowToPlay()}>
          <img src={addressOf("assets/images/activity/help.webp")} alt="" width="35" height="35" />
        </TapEffectBtn>
        <AchievementBtn />
      </header>
      <div className="activity-progress-top">
        <ActivityBoardWidget controller={controller} />
        <GroupProgress controller={controller} />
      </div>
      <PlayBtn controller={controller} />
      {DebugWidget && <DebugWidget controller={controller} />}
      <PackLoad controller={controller} />
    </div>
  );
});

/** Explains activities on the player's first visit. */
async function explainOnce(): Promise<void> {
  const preferences = Injector.provide(SharedPreferenceHelper);
  // A stored 0 means that the explanation hasn't been shown. The time is written before the dialog
  // opens, so leaving while it is open still counts as having seen it. Milliseconds are cut to
  // whole seconds: 5999 becomes 5.
  if ((await preferences.read(preferenceKeys.activityFirstShowAt)) !== 0) return;
  void preferences.write(preferenceKeys.activityFirstShowAt, Math.trunc(systemClock.now() / 1000));
  await showActivityHowToPlay();
}

/**
 * The remaining time is read here and not in the page, so its changes render this board alone.
 */
const ActivityBoardWidget = observer(({ controller }: ControllerProps) => (
  <div className="activity-board">
    <BorderedText className="activity-board-title">
      <FitText>{inCapitals(S.activity_scene_title)}</FitText>
    </BorderedText>
    <time>
      <img src={addressOf("assets/images/activity/icon_countdown.webp")} alt="" width="16" height="16" />
      <bdi>{controller.remainTime}</bdi>
    </time>
  </div>
));

/**
 * Group 1 is at index 0. From group 10 on, the lookup finds nothing and GroupBar shows the plain
 * number.
 */
const romanNumbers = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"];

/**
 * The key gives each activity its own GroupBar. Without it, a change of activity could look like
 * the step from one group to the next and show a full bar that nobody earned.
 */
const GroupProgress = observer(({ controller }: ControllerProps) => {
  const { activity, levelState } = controller;
  if (!activity || !levelState) return null;
  // With five groups all finished, levelState has group 6 and an index equal to the total. Taking
  // one off shows group 5 with a full bar.
  const { groupLevel, index, total, level } = levelState;
  // After the last level, the last group stays.
  const group = level ? groupLevel : groupLevel - 1;
  return <GroupBar key={activity.id} group={group} index={index} total={total} />;
});

interface Group {
  group: number;
  index: number;
  total: number;
}

/** In milliseconds: also long enough for the plant to grow. */
const untilNextGroup = 3000;

/** When a group is finished, shows it full before the next one. */
function GroupBar({ group, index, total }: Group) {
  // Holds the group last shown as current. It lags behind the props just while a finished group is
  // being displayed.
  const [seen, setSeen] = useState<Group>({ group, index, total });
  // Only a step of exactly one group counts as finishing it. A first render or a larger jump shows
  // the new values at once.
  const isFull = group === seen.group + 1;
  useEffect(() => {
    const see = () => setSeen({ group, index, total });
    // A change during the wait runs the effect again with the newer values. What the clock returns
    // serves as the effect's cleanup.
    if (isFull) return systemClock.after(untilNextGroup, see);
    see();
    return undefined;
  }, [group, index, total, isFull]);
  // Suppose group 2 was seen at 4 of 5 and the props move to group 3 at 0 of 6. The bar shows
  // group 2 at 5 of 5 for three seconds, then group 3 at 0 of 6. The span's key is the group, so
  // the next bar is a new element and doesn't shrink from the full one.
  const shown = isFull ? { ...seen, index: seen.total } : { group, index, total };
  return (
    <div className="activity-group">
      <BorderedText>{romanNumbers[shown.group - 1] ?? shown.group}</BorderedText>
      <div className="activity-group-bar">
        <span key={shown.group} style={{ width: `${(100 * shown.index) / shown.total}%` }} />
        <BorderedText>
          <bdo dir="ltr">
            {shown.index}/{shown.total}
          </bdo>
        </BorderedText>
      </div>
    </div>
  );
}

/**
 * The index counts from 0 and the label from 1, so index 0 offers level 1. Once all is finished,
 * the button stays visible as a label but has no tap handler.
 */
const PlayBtn = observer(({ controller }: ControllerProps) => {
  const { activity, isFinished, levelIndex } = controller;
  if (!activity) return null;
  const play = () => void Injector.provide(RouteUtils).push(routePaths.activityGame.path());
  return (
    <TapEffectBtn className="activity-play" onTap={isFinished ? undefined : play}>
      <span className="gradient-box" data-disabled={isFinished || undefined}>
        <FitText>{isFinished ? S.block_jigsaw_completed : S.activity_play(levelIndex + 1)}</FitText>
      </span>
    </TapEffectBtn>
  );
});

/** Covers the page until the plant is loaded. */
const PackLoad = observer(({ controller }: ControllerProps) => {
  // A failure takes precedence over loading, so the dialog stays as long as a failed handler is
  // set. When the dialog finishes, the controller reloads the resources.
  const { isLoading, failed } = controller.resources;
  if (!isLoading && !failed) return null;
  return (
    <div className="activity-load" data-failed={failed !== undefined || undefined}>
      {failed ? (
        <RemoteZipLoadDialog handler={failed} onFinish={() => void controller.onReloadActivityRes()} />
      ) : (
        <LoadingBlocks />
      )}
    </div>
  );
});
