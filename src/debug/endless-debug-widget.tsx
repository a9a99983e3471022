import { action } from "mobx";
import { randomInt } from "../base/random";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import type { EndlessDebugProps } from "../endless/game-page";
import type { GameStore } from "../endless/game-store";
import { appServices } from "../services/app-services";
import { ClassicDebugWidget } from "./classic-debug-widget";

/** Adds points, or ends the game. */
export const EndlessDebugWidget = ({ store, game }: EndlessDebugProps) => (
  <ClassicDebugWidget game={game} onLeft={() => addScore(store)} onRight={() => endGame(store)} />
);

/** Adds some 200 to 350 points, with the same effects as points from a drop. */
const addScore = action((store: GameStore) => {
  const { engine, bests } = store;
  if (engine.isOver) return;
  const { round } = engine;
  const points = Math.trunc((200 + randomInt(appServices().random, 150)) / round) * engine.scoreMultiple;
  engine.score += points;
  bests.checkIsShowBestScore();
  provideTaskStore().updateScoreTask(points);
  if (engine.round > round) store.didCompleteRound(round);
  store.didSettle();
});

/** Ends the game as if no piece fitted any more. */
const endGame = action((store: GameStore) => {
  if (store.engine.isOver) return;
  store.engine.outcome = "lost";
  store.didEnd();
});
