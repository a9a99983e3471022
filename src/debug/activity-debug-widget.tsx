/*
 * Shows the engine's details and a button that moves a running level towards its goal. The change
 * is made on a saved copy of the game, from which the game is then started again.
 */
import { observer } from "mobx-react-lite";
import type { ActivityGame } from "../activity/game/activity-game";
import type { ClassicLevel } from "../activity/game/classic-level";
import { randomItem } from "../base/random";
import { appServices } from "../services/app-services";
import { DebugTile } from "./debug-list";
import { GameDebugBtn } from "./game-debug-btn";
import { GameDebugInfo } from "./game-debug-info";

/** Brings the player closer to the level's goal. */
export const ActivityGameDebugWidget = observer(({ level }: { level: ClassicLevel }) => {
  const board = level.game.places?.board;
  // Nothing is shown before the board has its place, while the level opens, or after it is over.
  if (!board || level.isOpening || level.isOver) return null;
  return (
    <>
      <GameDebugInfo engine={level.played.engine} board={board} />
      <GameDebugBtn board={board}>
        {(close) => (
          <DebugTile
            label="Add score/collection"
            onTap={() => addScoreOrCollection(level.played) && close()}
          />
        )}
      </GameDebugBtn>
    </>
  );
});

/** Adds a quarter to a half of the points, or three of one item. Returns false if nothing is missing. */
function addScoreOrCollection(game: ActivityGame): boolean {
  const { random } = appServices();
  const saved = game.save();
  const { score: goal } = game.level;
  if (goal !== undefined) {
    // With a goal of 1000 and a random number of 0.5, this adds 250 * 1.5 = 375 points. The sum
    // may pass the goal.
    game.start({ ...saved, score: saved.score + Math.floor((goal / 4) * (1 + random())) });
    return true;
  }
  const missing = [...game.remaining].filter(([, count]) => count > 0);
  // With nothing missing, both values are undefined, the function returns false, and the menu
  // stays open.
  const [item, count] = randomItem(random, missing) ?? [];
  if (item === undefined || count === undefined) return false;
  // An item with 5 left goes to 2, and one with 2 left stops at 0.
  game.start({ ...saved, c_m: { ...saved.c_m, [item]: Math.max(0, count - 3) } });
  return true;
}
