/*
 * Checks how a new best score moves the player, called "me", up the leaderboard. The helpers build
 * small ranked lists, run the plan with a fixed seed and reduce both sets of rows to the player's
 * index, rank and score. Three cases are covered: passing listed players, passing made-up rivals,
 * and no climb at all.
 */
import { expect, test } from "vitest";
import { seededRandom } from "../base/random";
import { LevelInfo } from "../player/level-info";
import { planClimb } from "./climb";

const player = (uid: string) => ({
  uid,
  userName: `name of ${uid}`,
  userIcon: "",
  countryCode: "",
  levelInfo: new LevelInfo(),
});
/**
 * Expects scores in descending order, since ranks are given out by position. The ids start at p1
 * in each list, so the week's two players are the same as the first two of all time.
 */
const list = (...scores: number[]) =>
  scores.map((score, index) => ({ ...player(`p${index + 1}`), score, ranking: index + 1 }));
const plan = (all: ReturnType<typeof list>, before: number, after: number) => {
  const none = { all: [], month: [], week: [] };
  const climb = planClimb(
    { world: { ...none, all, week: list(70, 60) }, local: none },
    player("me"),
    { before, after },
    seededRandom(1),
  );
  // An absent player gives index -1 with an undefined rank and score.
  const placeIn = (rows: ReturnType<typeof list> = []) => {
    const index = rows.findIndex(({ uid }) => uid === "me");
    return [index, rows[index]?.ranking, rows[index]?.score];
  };
  // Passes `undefined` on, which the last test relies on.
  return climb && { ...climb, from: placeIn([...climb.before]), to: placeIn([...climb.after]) };
};

test("a new best that passes others moves the player up among them", () => {
  const climb = plan(list(9000, 7000, 5000, 3000), 2000, 6000);
  expect([climb?.from, climb?.to]).toEqual([
    [4, 5, 2000],
    [2, 3, 6000],
  ]);
  expect(climb?.after.map(({ ranking }) => ranking)).toEqual([1, 2, 3, 4, 5]);
});

test("a player who is still below all others passes made-up rivals on the way to their score's rank", () => {
  const climb = plan(list(9000, 7000, 5000, 4000), 100, 400);
  // The player starts below all 20 rivals and ends above them. Four listed players are ahead, so
  // the final rank is 5 although the index is 0.
  expect([climb?.from, climb?.to]).toEqual([
    [20, expect.any(Number), 100],
    [0, 5, 400],
  ]);
  const rivals = climb?.after.slice(1) ?? [];
  // Rivals score from half the new best up to one point below it: 200 to 399 for a best of 400.
  expect(rivals.every(({ score }) => score >= 200 && score < 400)).toBe(true);
  const names = rivals.map(({ userName }) => userName);
  expect(names).toEqual(expect.arrayContaining(["p1", "p2", "p3", "p4"].map((uid) => `name of ${uid}`)));
  // The four real names are used once each; the other 16 are generated and must not repeat.
  expect(new Set(names).size).toBe(20);
});

// Two others and the player make three rows, and a climb needs more than three.
test.each([
  { all: list(900, 800), before: 10, after: 20, why: "the list is too short" },
  { all: list(900, 800, 700), before: 0, after: 20, why: "there was no best before" },
  { all: list(900, 800, 700), before: 20, after: 20, why: "the best hasn't changed" },
])("nobody climbs when $why", ({ all, before, after }) => {
  expect(plan(all, before, after)).toBeUndefined();
});
