import { expect, test } from "vitest";
import { LevelInfo } from "../player/level-info";
import { updateMyRanking } from "./ranking-user-data";

const player = (uid: string, score: number) => ({
  uid,
  score,
  userName: uid,
  userIcon: "",
  countryCode: "",
  levelInfo: new LevelInfo(),
});
const list = (...scores: number[]) =>
  scores.map((score, index) => ({ ...player(`p${index + 1}`, score), ranking: index + 1 }));

test.each([
  { others: [9000, 7000, 5000], own: 1234, rows: ["p1 1", "p2 2", "p3 3", "me 4"] },
  { others: [9000, 7000, 5000], own: 6000, rows: ["p1 1", "p2 2", "me 3", "p3 4"] },
  { others: [9000, 7000, 5000], own: 5000, rows: ["p1 1", "p2 2", "p3 3", "me 4"] },
  { others: [9000], own: 10, rows: ["p1 1", "me 2"] },
  { others: [9000], own: 0, rows: ["p1 1"] },
  { others: [], own: 500, rows: [] },
])("$own among $others", ({ others, own, rows }) => {
  const placed = updateMyRanking(list(...others), player("me", own));
  expect(placed.map(({ uid, ranking }) => `${uid} ${ranking}`)).toEqual(rows);
});

test.each([
  [2500, 200],
  [5000, 101],
])("below a full list, a score of %i has the estimated rank %i", (own, rank) => {
  const full = list(...Array.from({ length: 100 }, (_, index) => 5099 - index));
  expect(updateMyRanking(full, player("me", own)).at(-1)).toMatchObject({ uid: "me", ranking: rank });
});

test("an outdated row is removed, and one with the player's score keeps its rank from the server", () => {
  const rows = list(9000, 7000, 5000);
  const ranks = (score: number) =>
    updateMyRanking(rows, { ...player("p3", score), userName: "New" }).map(
      ({ userName, ranking }) => `${userName} ${ranking}`,
    );
  expect(ranks(8000)).toEqual(["p1 1", "New 2", "p2 3"]);
  expect(ranks(5000)).toEqual(["p1 1", "p2 2", "New 3"]);
});
