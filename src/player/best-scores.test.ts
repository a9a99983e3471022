/*
 * Compares a running game's score with fixed bests of 1200, 3000 and 5000, and checks which one
 * `BestScores` names next. `begin` has to come first, since it copies the bests from the ranking.
 */
import { autorun, observable, runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { preferencesOn } from "../../tests/support/preferences-on";
import { BestScores } from "./best-scores";

const best = (score: number) => ({ startTime: "2026-05-13", score });
const ranking = { endlessHistory: { week: best(1200), month: best(3000), highest: best(5000) } };

// Equalling a best doesn't pass it: 3000 still aims at the month's 3000, and 3001 moves on to
// 5000.
test.each([
  [800, { title: "THIS WEEK", score: 1200 }],
  [1500, { title: "THIS MONTH", score: 3000 }],
  [3000, { title: "THIS MONTH", score: 3000 }],
  [3001, { title: "BEST", score: 5000 }],
  [6000, undefined],
])("at %i the next best is %j", (score, next) => {
  const bests = new BestScores({ score }, ranking, preferencesOn());
  bests.begin();
  expect(bests.next).toEqual(next);
});

test("observers of the next best are only notified when it changes", () => {
  const game = observable({ score: 800 });
  const bests = new BestScores(game, ranking, preferencesOn());
  bests.begin();
  const show = vi.fn();
  const stop = autorun(() => show(bests.next?.score));
  // 900 and 1200 leave the week's best next, so only 1300 triggers a second call.
  for (const score of [900, 1200, 1300]) {
    runInAction(() => {
      game.score = score;
    });
  }
  stop();
  expect(show.mock.calls).toEqual([[1200], [3000]]);
});
