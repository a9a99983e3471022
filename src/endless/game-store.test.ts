import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { seededRandom } from "../base/random";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { TaskStore } from "../daily/tasks/task-store";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { RankingStore } from "../player/ranking-store";
import { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import type { TrayPiece } from "../puzzle/engine/tray-piece";
import { BlockData } from "../puzzle/rules/block-data";
import { getMatched } from "../puzzle/rules/board-helper";
import { emptyGame } from "../puzzle/rules/game-data";
import { MatchedData } from "../puzzle/rules/matched-data";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { ThemeStore } from "../skins/theme-store";
import type { StoredKey } from "../storage/stored-key";
import { GameStore } from "./game-store";

const clock = new ManualClock(new Date("2026-05-13T20:00").getTime());

/** A phone with these stored texts, on which an endless game has been opened. */
async function open(texts = new MemoryTexts(), remote = new Map<string, string>()) {
  const reports: string[] = [];
  const reportError = (_error: unknown, reason = "") => reports.push(reason);
  const random = seededRandom(1);
  const preferences = preferencesOn(texts, clock, reportError);
  const analytics = new AnalyticsUtil({});
  const logEvent = vi.spyOn(analytics, "logEvent");
  const files = {
    read: async <T, Absent>(key: StoredKey<T, Absent>) => key.absent,
    write: async () => {},
  };
  const remoteConfig = new RemoteConfigUtils(
    {
      restore: async () => {},
      setDefaults() {},
      fetchAndActivate: async () => {},
      getString: (key) => remote.get(key) ?? "",
      getInt: () => 0,
      getAll: () => ({}),
    },
    files,
    reportError,
  );
  const coins = new CoinStore(files, analytics);
  const props = new PropertyStore(files, analytics);
  const ranking = new RankingStore(preferences, clock, random);
  const tasks = new TaskStore({
    preferences,
    localStorage: files,
    coins,
    props,
    analytics,
    clock,
    random: seededRandom(1),
  });
  const services = {
    preferences,
    remoteConfig,
    analytics,
    difficulty: new DifficultyStore(remoteConfig, analytics),
    themes: new ThemeStore(preferences, analytics, clock, "en"),
    coins,
    props,
    ranking,
    tasks,
    clock,
    random,
    reportError,
    loggerFile: { log() {} },
  };
  const store = new GameStore(services, {});
  await store.startGame();
  const stored = (name: string) => JSON.parse(texts.texts.get(name) ?? "null");
  const events = () => logEvent.mock.calls.map(([name]) => name);
  return { store, texts, coins, ranking, reports, stored, events, logEvent };
}

const piecesOf = (store: GameStore) => store.engine.pieces.map(String);

/** Places the first piece that fits, at the first position. */
function move({ engine }: GameStore): void {
  const piece = engine.pieces.find(({ used, disabled }) => !used && !disabled) as TrayPiece;
  const [place] = getMatched(engine.board, piece.shape, 1);
  if (place) engine.drop(piece, new MatchedData(piece.shape, place.row, place.col, true));
}

const saved = (changes: object) =>
  new MemoryTexts({ current_game_v1: JSON.stringify({ ...emptyGame, ...changes }) });

/** Only single cells fit between the filled ones. */
const lastMove = {
  score: 900,
  currentBoardData: emptyGame.currentBoardData.map(
    (_, index) => new BlockData((index + Math.floor(index / 10)) % 2),
  ),
  currentCandidateList: ["1-1", "1-1,1", "1-1,1", "1-1,1"],
};

test("a game continues where its page was closed, and its points count for the day's tasks", async () => {
  const first = await open();
  for (let step = 0; step < 5; step++) move(first.store);

  const second = await open(first.texts);
  expect(second.store.engine.board).toEqual(first.store.engine.board);
  expect(piecesOf(second.store)).toEqual(piecesOf(first.store));
  expect([second.store.engine.score, second.store.engine.step]).toEqual([first.store.engine.score, 5]);
  expect(second.stored("task_cur_daily_task").addScore).toBe(first.store.engine.score);
});

test.each([
  ["an unreadable cell", { currentBoardData: emptyGame.currentBoardData.with(7, "x" as never) }],
  ["one cell too few", { currentBoardData: emptyGame.currentBoardData.slice(1) }],
  ["no board", { currentBoardData: undefined }],
])("a saved game with %s is reported, and an empty one starts", async (_, changes) => {
  const { store, reports } = await open(saved({ score: 900, ...changes }));
  expect(reports).toEqual(["load currentGame error"]);
  expect([store.loaded, store.engine.score, store.engine.tray.length]).toEqual([true, 0, 3]);
});

test("if the app is killed before the player sees the end, the end is shown next time and counted once", async () => {
  const texts = saved(lastMove);
  const best = { startTime: "2026-05-13", score: 500 };
  texts.texts.set("local_firestore_user_v1", JSON.stringify({ history: { highest: best } }));
  const earned = ({ store, ranking }: Awaited<ReturnType<typeof open>>) => [
    store.engine.isOver,
    store.engine.score,
    store.beatenBest,
    ranking.levelInfo.cups,
    ranking.endlessHistory.highest.score,
  ];
  const first = await open(texts);
  move(first.store);
  expect(earned(first)).toEqual([true, 903, "total", 9, 903]);
  // The pages after the end celebrate it.
  expect(first.store.isCelebrating).toBe(false);

  const second = await open(texts);
  expect(earned(second)).toEqual([true, 903, "total", 9, 903]);
  second.store.play.onGameOver();
  second.store.finishGame();
  second.store.pause();
  await vi.waitFor(() => expect(second.stored("current_game_v1")).toBeNull());

  const third = await open(texts);
  expect(earned(third)).toEqual([false, 0, undefined, 9, 903]);
});

test("a new game keeps nothing of the old one, and a late end of the old one doesn't end it", async () => {
  const { store, stored } = await open(saved(lastMove));
  move(store);
  store.reStartGame();
  store.play.onGameOver();
  expect([store.play.gameOver, store.engine.isOver, store.engine.score]).toEqual([false, false, 0]);
  move(store);
  await vi.waitFor(() => expect(stored("current_game_v1").step).toBe(1));
});

test("a game that is abandoned for a new one counts, and so does its score", async () => {
  const { store, ranking, events, stored } = await open(saved({ score: 900 }));
  await vi.waitFor(() => expect(events().at(-1)).toBe("level_start"));
  store.reStartGame({ replay: true });
  expect([store.engine.score, ranking.endlessHistory.highest.score, ranking.levelInfo.cups]).toEqual([
    0, 900, 0,
  ]);
  await vi.waitFor(() => expect(events().slice(-3)).toEqual(["level_end", "game_new", "level_start"]));
  expect(stored("game_over_count")).toBe(1);
});

test("each beaten best is celebrated once, even if the player leaves the game in between", async () => {
  const texts = saved({ score: 999 });
  const best = (score: number) => ({ startTime: "2026-05-13", score });
  const history = { week: best(1000), month: best(1000), highest: best(5000) };
  texts.texts.set("local_firestore_user_v1", JSON.stringify({ history }));

  const { store } = await open(texts);
  move(store);
  expect([store.isCelebrating, store.beatenBest]).toEqual([true, "monthly"]);
  store.bests.didShow();
  move(store);
  expect(store.isCelebrating).toBe(false);

  const again = await open(texts);
  move(again.store);
  expect(again.store.isCelebrating).toBe(false);
  expect(again.store.bestToBeat).toEqual({ title: "BEST", score: 5000 });
});

test("a completed round pays five to eight coins", async () => {
  const { store, coins } = await open(
    saved({ score: 199, currentCandidateList: ["1-1", "1-1", "1-1", "0-1"] }),
  );
  move(store);
  await Promise.resolve();
  expect(coins.balance).toBeGreaterThanOrEqual(5);
  expect(coins.balance).toBeLessThanOrEqual(8);
});

test.each([
  ["the one that the lessons have left", { step: 0, isFirst: true }, "first"],
  ["that of an unfinished game", { step: 4, isFirst: true }, "prop"],
  ["that of a later game without a move", { step: 0, isFirst: false }, "prop"],
])(
  "analytics is told which tray a game continues with, and which one remains when rotation ends: %s",
  async (_, { step, isFirst }, type) => {
    const texts = saved({ step, currentCandidateList: ["1-1", "1-1,1", "1-1", "0-1"] });
    texts.texts.set("first_play_endless", `${isFirst}`);
    texts.texts.set("active_days_accumulate", '["0"]');
    const { store, logEvent } = await open(texts, new Map([["analysis_config", '{"candidates_refresh":1}']]));
    const told = { type, step, level: 1, candidates: "1;1,1;1;1" };
    await vi.waitFor(() => expect(logEvent).toHaveBeenCalledWith("candidates_refresh", told));

    logEvent.mockClear();
    runInAction(() => {
      store.engine.wantsRotate = true;
    });
    const [, turned] = store.engine.tray;
    if (turned) store.engine.turn(turned);
    runInAction(() => {
      store.engine.wantsRotate = false;
    });
    const turnedBack = expect.objectContaining({ type: "prop", candidates: "1;1,1;1;1" });
    await vi.waitFor(() => expect(logEvent).toHaveBeenCalledWith("candidates_refresh", turnedBack));
  },
);

test("the first lost game is reported as such, and its time runs only in the foreground and until the last move", async () => {
  const { store, events, stored } = await open(saved(lastMove));
  store.resume();
  clock.wind(3000);
  store.pause();
  clock.wind(5000);
  store.resume();
  clock.wind(1000);
  expect(store.playTime.total).toBe(4000);

  move(store);
  clock.wind(2000);
  expect(store.playTime.total).toBe(4000);
  store.play.onGameOver();
  store.finishGame();
  await vi.waitFor(() => expect(events()).toContain("level_end"));
  expect(events()).toEqual(
    expect.arrayContaining(["game_over", "candidate_1", "game_first_over", "game_over_1"]),
  );
  expect([stored("game_over_count"), stored("first_play_endless")]).toEqual([1, false]);

  store.reStartGame();
  expect(store.playTime.total).toBe(0);
});

test("rounds and prices that arrive during a game apply from the next one on, even after the app restarts", async () => {
  const texts = saved({ score: 250 });
  const remote = new Map<string, string>();
  const { store } = await open(texts, remote);
  expect(store.engine.round).toBe(2);
  remote.set("game_round_config", '{"d_score_step":[1000]}');
  remote.set("game_property_config", '{"rotate_price":[99]}');
  expect([store.engine.round, store.engine.rotatePrice]).toEqual([2, 10]);

  const later = await open(texts, remote);
  expect([later.store.engine.round, later.store.engine.rotatePrice]).toEqual([2, 10]);
  later.store.reStartGame();
  expect(later.store.engine.rotatePrice).toBe(99);
});

test("a lost game continues when its player has earned a revive, up to three times per page", async () => {
  const { store, stored, events } = await open(saved(lastMove));
  const firstLoss = () => events().filter((name) => ["game_duration", "game_first_dead"].includes(name));
  move(store);
  expect(firstLoss()).toEqual(["game_duration", "game_first_dead"]);
  store.play.onGameOver();
  expect([store.play.gameOver, store.play.canRevive]).toEqual([true, true]);
  store.play.countRevive();
  store.engine.reborn();
  expect([store.play.gameOver, store.engine.isOver]).toEqual([false, false]);
  await vi.waitFor(() => expect(stored("current_game_v1").currentBoardData[45]).toBe("0"));
  expect(events()).not.toContain("game_over");

  store.engine.start({ ...emptyGame, ...lastMove });
  move(store);
  expect([store.engine.isOver, firstLoss().length]).toEqual([true, 2]);
  store.play.countRevive();
  expect(store.play.canRevive).toBe(true);
  store.play.countRevive();
  expect(store.play.canRevive).toBe(false);
});
