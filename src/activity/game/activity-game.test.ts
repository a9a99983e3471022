/*
 * Plays real levels through `ActivityGame` and its engine, and checks the goals by the texts that
 * they write on a canvas. Most tests open a level whose rows lack one cell, and fill that cell to
 * cause a wipe at a known moment. The last test adds `SavedLevel`, with stored preferences and a
 * clock that is set by hand. Random numbers come from a fixed seed, so every run deals the same
 * pieces.
 */
import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { failTest, preferencesOn } from "../../../tests/support/preferences-on";
import { writtenTexts } from "../../../tests/support/written-texts";
import { seededRandom } from "../../base/random";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { activityDefaultCurves } from "../../puzzle/difficulty/activity-diff-curve";
import { dailyDefaultCurve } from "../../puzzle/difficulty/difficult-curves";
import { CandidateData } from "../../puzzle/rules/candidate-data";
import { MatchedData } from "../../puzzle/rules/matched-data";
import type { BALevel } from "../rules/activity";
import type { ActivityGameData } from "../rules/activity-game-data";
import { ActivityGame } from "./activity-game";
import { CollectionGoal } from "./collection-goal";
import { SavedLevel } from "./saved-level";
import { ScoreGoal } from "./score-goal";

/**
 * Pictures never load here, so the goals have to draw their texts without them.
 */
const pictures = { get: () => undefined, preCache: async () => undefined } as unknown as Pictures;

/** The cells of a row except for its last one, by their index. */
const nearlyFull = (row: number, cell: string) =>
  Object.fromEntries(Array.from({ length: 9 }, (_, col) => [`${10 * row + col}`, cell]));

/**
 * Opens and starts a level, by default a score level with an empty board. The event mocks record
 * what the game reports.
 */
function open(level: Partial<BALevel>) {
  const events = { didWipe: vi.fn(), didSettle: vi.fn(), didEnd: vi.fn() };
  const game = new ActivityGame(
    { type: "score", levelId: "1", board: {}, ...level },
    {
      difficulty: {
        activityDiffCurve: activityDefaultCurves,
        candidateDifficultyDailyScoreConfigs: dailyDefaultCurve,
        maxBigCandidate: 1,
      },
      purse: { coins: { balance: 0, buy: async () => false }, props: { rotate: 0, refresh: 0 } },
      nextStyle: () => 0,
      random: seededRandom(1),
      reportError: failTest,
    },
    events,
  );
  game.start();
  // Uses up the first free piece of the tray, but places a single cell whatever that piece's own
  // shape is. This way a test can fill exactly the gap it needs.
  const drop = (row: number, col: number) => {
    const [piece] = game.engine.tray.filter(({ used }) => !used);
    if (piece) game.engine.drop(piece, new MatchedData(CandidateData.fromString("1"), row, col, true));
  };
  return { game, events, drop };
}

test("a score level is won when the score reaches the goal, and its bar shows the exact score", () => {
  const { game, events, drop } = open({ score: 300, board: nearlyFull(0, "1") });
  const shownWith = (score: number) => {
    runInAction(() => {
      game.engine.score = score;
    });
    const goal = new ScoreGoal(new Stage(pictures), { left: 0, top: 0, width: 250, height: 60 }, game);
    return writtenTexts((canvas) => [goal.render(canvas), goal.renderProgress(canvas)]);
  };
  // 120 of 300 points is a progress of 0.4.
  expect([shownWith(120), game.progress]).toEqual([["300", "120"], 0.4]);
  expect(shownWith(289)).toEqual(["300", "289"]);
  // This cell completes no line and leaves the score below 300. The next one fills the first row,
  // and together the two drops earn the missing 11 points.
  drop(9, 9);
  expect(events.didEnd).not.toHaveBeenCalled();
  drop(0, 9);
  expect([game.engine.score, events.didEnd.mock.calls]).toEqual([300, [["won"]]]);
});

test("a collection level shows the missing items from its first frame on, and counts each item when it lands", () => {
  // The row holds nine items and the level asks for eight, so one item is left over.
  const collections = [{ id: 2, total: 8 }];
  const { game, drop } = open({ type: "collection", collections, board: nearlyFull(0, "1:1:2") });
  const goal = new CollectionGoal(new Stage(pictures), { left: 0, top: 0, width: 250, height: 60 }, game);
  const shown = () => writtenTexts((canvas) => [goal.render(canvas)]);
  expect(shown()).toEqual(["x8"]);
  const counter = goal.counterOf(2);
  drop(0, 9);
  expect(game.engine.score).toBe(0);
  // One more than the level asks for.
  for (let item = 0; item < 9; item++) counter?.takeOff();
  // Items that have taken off are still on their way, so the number hasn't changed yet.
  expect(shown()).toEqual(["x8"]);
  const counts = Array.from({ length: 9 }, () => {
    counter?.land();
    return shown()[0];
  });
  // The eighth landing brings the count to 0, where no number is written, and the ninth doesn't
  // take it below 0.
  expect(counts).toEqual(["x7", "x6", "x5", "x4", "x3", "x2", "x1", undefined, undefined]);
  // A new start has to reset the counter along with the game.
  game.start();
  expect(shown()).toEqual(["x8"]);
});

test("a collection level is won once, with the drop that wipes the last items", () => {
  const collections = [
    { id: 5, total: 9 },
    { id: 7, total: 2 },
  ];
  // Each row carries nine items of one kind. That is exactly enough of item 5, and seven more than
  // needed of item 7, which must not push the progress above 1.
  const board = { ...nearlyFull(0, "1:1:5"), ...nearlyFull(4, "1:1:7") };
  const { game, events, drop } = open({ type: "collection", collections, board });
  drop(0, 9);
  // Nine of the eleven items are collected, so the level isn't won although one kind is complete.
  expect([[...game.remaining], game.progress]).toEqual([
    [
      [5, 0],
      [7, 2],
    ],
    9 / 11,
  ]);
  drop(4, 9);
  expect([game.progress, events.didEnd.mock.calls]).toEqual([1, [["won"]]]);
});

test("pieces carry more items the longer a level lasts", () => {
  const { game } = open({ type: "collection", collections: [{ id: 3, total: 50 }] });
  const shareAt = (step: number) => {
    const pieces = Array.from({ length: 500 }, () => {
      // An empty tray in the saved state makes the engine deal new pieces for the given step.
      game.start({ ...game.save(), c_l: [], step });
      return game.engine.tray;
    }).flat();
    const withItems = pieces.filter(({ shape }) => shape.cells.some(({ type }) => type === "coin"));
    return withItems.length / pieces.length;
  };
  // A piece gets an item when the random number is above the limit: 0.8 at step 0, 0.5 at step 30,
  // and from step 50 on 0.3. That leaves shares of 0.2, 0.5 and 0.7, checked to within 0.05.
  for (const [step, share] of [
    [0, 0.2],
    [30, 0.5],
    [80, 0.7],
  ] as const) {
    expect(shareAt(step)).toBeCloseTo(share, 1);
  }
});

test("a level continues where it was left, unless the save is another level's or damaged, or the page is closed", async () => {
  const preferences = preferencesOn();
  const clock = new ManualClock();
  const reportError = vi.fn();
  const level = { type: "collection", levelId: "a", board: {}, collections: [{ id: 3, total: 8 }] } as const;
  const page = { isClosed: false };
  // Stands for opening the page anew. All of these share the same preferences, as after a restart
  // of the app.
  const savedFor = (own: Partial<BALevel>, activity = "3") =>
    new SavedLevel(
      { id: activity, groupIndices: [0], levels: [] },
      { ...level, collections: [...level.collections], ...own },
      page,
      { preferences, clock, reportError },
    );
  const { game, drop } = open({ ...level, collections: [...level.collections] });
  drop(2, 2);
  const left = savedFor({});
  left.time.resume();
  // The phone's clock was fast.
  clock.wind(-60_000);
  left.save(game.save());
  const later = open({ ...level, collections: [...level.collections] }).game;
  const resume = vi.fn((saved: ActivityGameData) => later.start(saved));
  const begin = vi.fn();
  // Another level id, another type and another activity: each must begin from scratch instead of
  // taking over the save.
  for (const other of [savedFor({ levelId: "b" }), savedFor({ type: "score" }), savedFor({}, "4")]) {
    await other.start(resume, begin);
  }
  expect([resume.mock.calls.length, begin.mock.calls.length]).toEqual([0, 3]);
  const saved = savedFor({});
  await saved.start(resume, begin);
  // The earlier play time was logged when the player left.
  expect([later.save(), saved.time.total]).toEqual([game.save(), 0]);
  expect(begin).toHaveBeenCalledTimes(3);

  // A board of one cell makes `ActivityGame.start` throw. The error is reported once, and the
  // level begins anew.
  saved.save({ ...game.save(), b_d: ["1"] });
  await saved.start(resume, begin);
  expect([begin.mock.calls.length, reportError.mock.calls.length]).toEqual([4, 1]);

  // Once the page is closed, neither a matching save nor a missing one may start a game, so both
  // counts stay as they were.
  page.isClosed = true;
  await saved.start(resume, begin);
  await savedFor({}, "4").start(resume, begin);
  expect([resume.mock.calls.length, begin.mock.calls.length]).toEqual([2, 4]);
});
