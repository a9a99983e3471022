/*
 * Feeds the shared trophy page with the trophies to come, which depend on how far the running
 * activity has got.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { systemClock } from "../base/clock";
import { AchievementPage } from "../daily/awards/achievement-page";
import { provideActivityController } from "./provide-activity-controller";
import { upcomingTrophies } from "./rules/upcoming-trophies";

/** The player's trophies, and those that can be earned next. */
export const AwardsPage = observer(({ needBack }: { needBack?: boolean }) => {
  const controller = provideActivityController();
  const { activity, levelState } = controller;
  // Without a loaded activity the list stays empty until the controller has finished, or it would
  // briefly be a new player's list.
  const [isKnown, setKnown] = useState(activity !== undefined);
  useEffect(() => void controller.afterFinishLevel().then(() => setKnown(true)), [controller]);
  // Groups count from 1: in group 3, two are finished.
  const running = activity && levelState && { id: activity.id, finishedGroups: levelState.groupLevel - 1 };
  return (
    <AchievementPage
      needBack={needBack}
      toCome={isKnown ? upcomingTrophies(systemClock.now(), running) : []}
    />
  );
});
