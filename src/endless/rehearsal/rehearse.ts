import { when } from "mobx";
import { pause } from "../../base/clock";
import type { Size } from "../../canvas/geometry";
import { LayerView } from "../../canvas/layer-view";
import type { GameServices } from "../../classic/game-services";
import { MiddleOffer } from "../../classic/rewards/middle-offer";
import { showWipeCoins } from "../../classic/rewards/wipe-coins";
import { curDailyTask, noTasks } from "../../daily/tasks/daily-task";
import { scoreTask } from "../../daily/tasks/task";
import { classicFurniture } from "../../puzzle/canvas/classic-furniture";
import { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import { BlockData } from "../../puzzle/rules/block-data";
import { boardSize, emptyBoard } from "../../puzzle/rules/board-cells";
import { currentGame, emptyGame } from "../../puzzle/rules/game-data";
import { preferenceKeys } from "../../storage/preference-keys";
import { GameStore } from "../game-store";
import { playMove } from "./play-move";
import { rehearseDialog } from "./rehearse-dialog";
import { unseenServices } from "./unseen-services";

const moves = 6;
/** In milliseconds. The page breathes between two steps. */
const breath = 4;
const size: Size = { width: 195, height: 422 };

/** Where the gap is in each of the first lines. */
const gaps = [5, 0, 0, 0];

/** The first three pieces wipe three lines, which brings coins, one line, and none. */
const opening = JSON.stringify({
  ...emptyGame,
  currentBoardData: emptyBoard.map((cell, index) => {
    const gap = gaps[Math.floor(index / boardSize)];
    return gap === undefined || index % boardSize === gap ? cell : new BlockData(1);
  }),
  currentCandidateList: ["1-1|1|1", "1-1", "1-1"],
});

/** The first points complete it. */
const tasks = JSON.stringify({ ...noTasks, taskList: [scoreTask(1)] });

/**
 * Browsers take several times as long for whatever they do for the first time. So a game plays some moves where nobody
 * sees them, while its player still looks at the board: their own first ones are smooth then. It ends with their first
 * touch.
 */
export async function rehearse(seen: GameServices, touched: AbortSignal): Promise<void> {
  const { clock, reportError } = seen;
  const saved = {
    [currentGame.name]: opening,
    [curDailyTask.name]: tasks,
    [preferenceKeys.curDailyTaskTime.name]: `${clock.now()}`,
    [preferenceKeys.isActiveSkilledUser.name]: "true",
  };
  const services = unseenServices(seen, saved);
  const page = document.createElement("div");
  page.hidden = true;
  document.body.append(page);
  const store = new GameStore(services, {
    onBigWipe: (wiped) => void showWipeCoins(game, page, offer, wiped),
  });
  const offer = new MiddleOffer(services, store.play, () => true);
  const game = new PuzzleGame(store.engine, store, {}, classicFurniture(services), services);
  const views = game.layers.map(
    (layer) => new LayerView(document.createElement("canvas"), layer, reportError),
  );
  const step = async (act: () => void) => {
    if (!touched.aborted) await pause(clock, breath);
    if (!touched.aborted) act();
  };
  const nextFrame = async () => {
    await step(() => {
      for (const view of views) view.update(1 / 60);
    });
    for (const view of views) if (view.stage.isStale) await step(() => view.render(false));
  };
  await store.startGame();
  game.resize(size, { top: 0, bottom: 0 });
  for (const view of views) view.resize(size);
  await when(() => game.objects !== undefined);
  for (let move = 0; move < moves && !touched.aborted; move++) await playMove(game, store.engine, nextFrame);
  if (!touched.aborted) await rehearseDialog(clock);
  game.dispose();
  offer.dispose();
  store.dispose();
  page.remove();
  for (const view of views) view.dispose();
}
