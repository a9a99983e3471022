import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { WatchVideoAdsResult } from "../../ads/watch-ad";
import { seededRandom } from "../../base/random";
import { DifficultyStore } from "../../puzzle/difficulty/difficulty-store";
import type { TrayPiece } from "../../puzzle/engine/tray-piece";
import { BlockData } from "../../puzzle/rules/block-data";
import { emptyBoard } from "../../puzzle/rules/board-cells";
import { getMatched } from "../../puzzle/rules/board-helper";
import { emptyGame } from "../../puzzle/rules/game-data";
import { MatchedData } from "../../puzzle/rules/matched-data";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { colorful } from "../../skins/themes/colorful";
import { GameDailyChallengeConfig } from "../rules/game-daily-challenge-config";
import { ChallengeGameStore, target } from "./challenge-game-store";

const today = new Date(2026, 4, 13).getTime();

async function open({ isFirst = false, videos = [] as WatchVideoAdsResult[] } = {}) {
  const clock = new ManualClock(today);
  const texts = new MemoryTexts({ daily_user_guide: JSON.stringify(isFirst) });
  const props = { rotate: 1, refresh: 1, ready: Promise.resolve() };
  const rewarded = vi.fn();
  const addDailyChallenge = vi.fn();
  const updateChallengeTask = vi.fn();
  const updateWipeTask = vi.fn();
  const analytics = new AnalyticsUtil({});
  const logEvent = vi.spyOn(analytics, "logEvent");
  const remoteConfig = {
    read: ({ fallback }: { fallback: unknown }) => fallback,
    observeString: () => {},
    observeInt: () => {},
    reInit: async () => {},
  };
  const store = new ChallengeGameStore(
    {
      clock,
      remoteConfig,
      analytics,
      preferences: preferencesOn(texts),
      difficulty: new DifficultyStore(remoteConfig as never, { logEventEx() {} }),
      coins: { balance: 0, ready: Promise.resolve(), rewarded },
      props,
      tasks: { updateChallengeTask, updateWipeTask },
      themes: { gameTheme: colorful },
      random: seededRandom(1),
      ads: { isRewardVideoOnlyLoaded: true, watchRewardAdV2: async () => videos.shift() },
      reportError: (error: unknown) => {
        throw error;
      },
    } as never,
    {
      ready: Promise.resolve(),
      gameDailyConfig: GameDailyChallengeConfig.fallback,
      finishedDays: new Set(),
      addDailyChallenge,
    } as never,
    today,
    () => {},
  );
  await store.startGame();
  const place = (piece: TrayPiece) => {
    const [spot] = getMatched(store.engine.board, piece.shape, 1);
    if (spot) store.engine.drop(piece, new MatchedData(piece.shape, spot.row, spot.col, true));
  };
  /** The parameters of all events with this name. */
  const logged = (event: string) =>
    logEvent.mock.calls.filter(([name]) => name === event).map(([, given]) => given);
  return {
    store,
    clock,
    texts,
    logged,
    place,
    props,
    rewarded,
    addDailyChallenge,
    updateChallengeTask,
    updateWipeTask,
  };
}

/** Two rows of items, each lacking its last cell, and only single gaps in the rows below. */
const lastMove = {
  ...emptyGame,
  currentBoardData: emptyBoard.map((cell, index) => {
    const row = Math.floor(index / 10);
    const col = index % 10;
    const isGap = row < 2 ? col === 9 : col === row - 2 || col === 9 - (row % 2);
    return isGap ? cell : BlockData.collection(1, row < 2 ? 1 : 2);
  }),
  currentCandidateList: ["1-1:1:1|1:1:1", "1-1,1,1,1,1", "1-1,1,1,1,1", "1-1,1,1,1,1"],
};

test("the first challenge begins with a lesson, which doesn't count", async () => {
  const { store, clock, texts, place, addDailyChallenge, updateWipeTask } = await open({ isFirst: true });
  const { engine } = store;
  expect([store.markedCells?.size, engine.canPark, engine.rotateMode]).toEqual([4, false, false]);
  place(store.engine.tray[1] as TrayPiece);
  expect([store.collected, store.isWon, store.markedCells]).toEqual([2, false, undefined]);
  clock.wind(997);
  expect([store.isLesson, store.collected, engine.isOver]).toEqual([false, 0, false]);
  expect([engine.canPark, engine.wantsRotate]).toEqual([true, true]);
  expect(engine.board.filter(({ type }) => type === "coin")).toHaveLength(4);
  await vi.waitFor(() => expect(texts.texts.get("daily_user_guide")).toBe("false"));
  expect([addDailyChallenge, updateWipeTask].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

test("the last item wins the day, even if no piece fits any more, and pays in the same step", async () => {
  const { store, place, rewarded, addDailyChallenge, updateChallengeTask, updateWipeTask } = await open();
  store.engine.start(lastMove);
  place(store.engine.tray[0] as TrayPiece);
  expect([store.collected, store.isWon, store.engine.outcome]).toEqual([target, true, "won"]);
  expect(rewarded.mock.calls).toEqual([[target, "daily_challenge"]]);
  expect(addDailyChallenge).toHaveBeenCalledWith(today);
  expect(updateChallengeTask).toHaveBeenCalledWith(today);
  expect(updateWipeTask).toHaveBeenCalledWith(1, 2);
});

test("a won day can be claimed once, and again only if the player closes the video that doubles it", async () => {
  const { closed, rewarded: seen } = WatchVideoAdsResult;
  const { store, place, rewarded } = await open({ videos: [closed, seen] });
  store.engine.start(lastMove);
  place(store.engine.tray[0] as TrayPiece);
  const [left, tooEarly] = [store.claimDay(true), store.claimDay(false)];
  expect(store.isClaimed).toBe(true);
  expect([await left, await tooEarly, store.isClaimed]).toEqual([0, 0, false]);
  expect([await store.claimDay(true), await store.claimDay(false)]).toEqual([2 * target, 0]);
  expect([store.isClaimed, rewarded.mock.calls.length]).toEqual([true, 2]);
});

const lost = { ...lastMove, currentCandidateList: lastMove.currentCandidateList.with(0, "1-1,1,1,1,1") };

test("challenges use up props, too", async () => {
  const { store, place, props } = await open();
  const { engine } = store;
  engine.start({ ...emptyGame, currentCandidateList: ["1-1,1", "1-1", "1-1", "0-1"] });
  engine.turn(engine.tray[0] as TrayPiece);
  place(engine.tray[0] as TrayPiece);
  engine.useRefreshProperty();
  expect(props).toMatchObject({ rotate: 0, refresh: 0 });
});

test("a revive collects the items that it clears, which can win the day", async () => {
  const { store, rewarded } = await open();
  const currentBoardData = lost.currentBoardData.map((cell) =>
    cell.isFilled ? BlockData.collection(1, 1) : cell,
  );
  store.engine.start({ ...lost, currentBoardData });
  expect(store.engine.outcome).toBe("lost");
  store.engine.reborn();
  expect([store.collected, store.engine.outcome]).toEqual([target, "won"]);
  expect(rewarded.mock.calls).toEqual([[target, "daily_challenge"]]);
});

test.each([
  {
    name: "left",
    game: emptyGame,
    end: { result: "exit", success: "false", score: 0, round: 1 },
    finished: 0,
  },
  { name: "won", game: lastMove, end: { result: "gameover", success: "true", score: target }, finished: 1 },
  { name: "lost", game: lost, end: { result: "gameover", success: "false", score: 0 }, finished: 1 },
])("the end of a game that was $name is logged once", async ({ game, end, finished }) => {
  const { store, logged, place } = await open();
  store.engine.start(game);
  if (game === lastMove) place(store.engine.tray[0] as TrayPiece);
  store.onLeave("exit");
  await vi.waitFor(() => expect(logged("level_end")).toHaveLength(1));
  expect(logged("level_end")).toEqual([expect.objectContaining({ ...end, level: 1 })]);
  expect(logged("level_first_end")).toEqual(
    Array(finished).fill(expect.objectContaining({ success: end.success === "true" })),
  );
});

test("a game that the player restarts is logged as ended", async () => {
  const { store, logged } = await open();
  store.restart();
  await vi.waitFor(() => expect(logged("level_start")).toHaveLength(2));
  expect(logged("level_end")).toEqual([
    expect.objectContaining({ result: "replay", success: "true", level: 1 }),
  ]);
  expect(logged("level_start").at(-1)).toMatchObject({ replay: "true", level: 2 });
});
