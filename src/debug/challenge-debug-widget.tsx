import { action } from "mobx";
import { randomInt } from "../base/random";
import type { ChallengeGameStore } from "../challenge/game/challenge-game-store";
import type { ChallengeDebugProps } from "../challenge/game/challenge-page";
import { appServices } from "../services/app-services";
import { ClassicDebugWidget } from "./classic-debug-widget";

/** Adds the day's items. A player who has all of them has won. */
export const ChallengeDebugWidget = ({ store, game }: ChallengeDebugProps) => (
  <ClassicDebugWidget game={game} onLeft={() => collectItems(store)} />
);

/** Adds 10 to 13 of them. */
const collectItems = action((store: ChallengeGameStore) => {
  if (store.isLesson || store.engine.isOver) return;
  store.collected += 10 + randomInt(appServices().random, 4);
  store.engine.settle();
});
