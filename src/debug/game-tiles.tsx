/*
 * Lists the testers' tiles for the games. Some open a page or dialog, while others act at once on
 * the stores for settings, daily tasks and casual levels. The values on the tiles are read from
 * those stores while rendering, so they follow a change without local state.
 */
import { observer } from "mobx-react-lite";
import { useEffect } from "react";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { provideCasualLevels } from "../jigsaw/provide-casual-levels";
import { showCommonToast } from "../kit/toast";
import { RouteUtils } from "../navigation/route-utils";
import { ActivityDateTile } from "./activity-date-tile";
import { DebugTile } from "./debug-list";
import { showEndlessHistoryDialog } from "./endless-history-dialog";
import { FeedBackWidget } from "./feedback-widget";
import { showGameQualityDialog } from "./game-quality-debug-dialog";
import { showLevelModifyDialog } from "./level-modify-dialog";
import { toolPaths } from "./tool-paths";

/** Tools that change the games. */
export const GameTiles = observer(() => {
  const settings = Injector.provide(SettingStore);
  const levels = provideCasualLevels();
  // The tile for the casual levels shows the current index, so loading starts as soon as the tiles
  // appear. The void drops the promise, as an effect may return nothing but a cleanup function.
  useEffect(() => void levels.ensureInitialized(), [levels]);
  // The toast waits for the reset, so it doesn't announce new tasks before they are there or if
  // the reset fails.
  const resetTasks = async () => {
    await provideTaskStore().resetTodayTask();
    showCommonToast("Today has new tasks");
  };
  /** The info is only visible in debug mode, so that is switched on, too. */
  const showDealing = (isWanted: boolean) => {
    // Runs in both directions, unlike the next step: hiding the info leaves debug mode as it is,
    // so a tester who only wants the line gone keeps the other tools.
    settings.setDebugInfoVisible(isWanted);
    if (isWanted) settings.resetDebug(true);
  };
  return (
    <>
      <ActivityDateTile />
      <DebugTile label="Classic history" onTap={showEndlessHistoryDialog} />
      <DebugTile label="Test DeepLink" onTap={() => Injector.provide(RouteUtils).push(toolPaths.deepLink)} />
      <DebugTile
        label="Difficulty Visible in Classic"
        value={settings.debugDifficultyVisible}
        onTap={() => showDealing(!settings.debugDifficultyVisible)}
      />
      <DebugTile
        label="Test Difficult"
        onTap={() => Injector.provide(RouteUtils).push(toolPaths.difficult)}
      />
      <DebugTile label="Modify Level" onTap={showLevelModifyDialog} />
      <DebugTile label="Reset Today Task" onTap={resetTasks} />
      <DebugTile
        label="Reset BlockJigsaw"
        value={`level ${levels.curCasualIndex + 1}`}
        onTap={() => levels.resetCasualGameIndex()}
      />
      <DebugTile label="Game quality Debug" onTap={showGameQualityDialog} />
      <FeedBackWidget />
    </>
  );
});
