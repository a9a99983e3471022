import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { seededRandom } from "../base/random";
import { BlockJigsawConfig } from "../config/records/app-configs";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import type { StoredKey } from "../storage/stored-key";
import { CasualGameStore } from "./casual-game-store";
import { CasualLevelStore } from "./casual-level-store";
import { CasualReports } from "./casual-reports";
import { LevelCatalogue } from "./level-catalogue";
import { LevelSource } from "./level-source";

/** The player's answers to whether to try again, one for each time that loading fails. */
const answers = vi.hoisted((): boolean[] => []);
vi.mock("../kit/load-failed", () => ({ showLoadFailedDialog: async () => answers.shift() }));

const shape = { r: 2, c: 2, d: "8A==" };
const level = (id: number) => ({
  id,
  maskPath: `level_${id}`,
  shape: { r: 2, c: 4, d: "AA==" },
  candidates: [
    { id: 0, shape, tr: 0, tl: 0 },
    { id: 1, shape, tr: 0, tl: 2 },
  ],
});

const squares = ["1122,1122", "1222,1122"];
const lists: Record<string, unknown> = {
  local_v3: { name: "local_v3", candidates: ["jigsaw_1", ...squares, "jigsaw_2"], level_step: [1, 2] },
  local_v4: { name: "local_v4", candidates: ["jigsaw_1", "jigsaw_2"], need_group: false },
  block_jigsaw_configs: [level(1), level(2)],
  override_block_jigsaw_configs: [{ ...level(2), maskPath: "level_2_large" }],
};

/** A phone on which the jigsaw has been opened. Loading the levels fails as long as there are answers left. */
async function open(
  stored: Record<string, string> = {},
  config = {},
  texts = new MemoryTexts(stored),
  page = { isClosed: false },
) {
  const clock = new ManualClock();
  const reportError = vi.fn();
  const preferences = preferencesOn(texts, clock, reportError);
  const analytics = new AnalyticsUtil({});
  const logEvent = vi.spyOn(analytics, "logEvent");
  const files = {
    read: async <T, Absent>(key: StoredKey<T, Absent>) => key.absent,
    write: async () => {},
  };
  const coins = new CoinStore(files, analytics);
  const props = new PropertyStore(files, analytics);
  const random = seededRandom(1);
  const levels = new CasualLevelStore({
    preferences,
    remoteConfig: { read: () => ({ ...BlockJigsawConfig.fallback, ...config }) as never },
    analytics,
  });
  const loadList = async (name: string) => lists[name];
  const loadCatalogue = async (name: string) => {
    if (answers.length > 0) throw new TypeError("Failed to fetch");
    return LevelCatalogue.load(name, { preferences, loadList, random, reportError });
  };
  const reports = new CasualReports(analytics);
  const tasks = { updateCasualTask: vi.fn() };
  const services = { levels, preferences, coins, props, reports, tasks, clock, random };
  const assets = { checkBjAsset: async () => undefined };
  const source = new LevelSource(page, { levels, loadCatalogue, assets, reportError });
  const store = new CasualGameStore(services, source);
  await store.startGame();
  const solve = () => {
    for (const piece of store.engine.pieces) store.engine.drop(piece, piece.target);
  };
  const settled = () => new Promise((resolve) => setImmediate(resolve));
  return { tasks, store, levels, coins, props, texts, solve, settled, reportError, reports, logEvent };
}

const [index3, max3] = ["current_casual_game_index_local_v3", "casual_game_max_index_local_v3"];
const [index4, max4] = ["current_casual_game_index_local_v4", "casual_game_max_index_local_v4"];

test.each([
  { name: "a new player begins with pictures", stored: {}, catalogue: "local_v4", index: 0 },
  {
    name: "a new player gets the mixed catalogue if the remote configuration says so",
    stored: {},
    config: { justJigsaw: false },
    catalogue: "local_v3",
    index: 0,
  },
  {
    name: "a player who has only played the mixed catalogue keeps it",
    stored: { [index3]: "2", [max3]: "3" },
    catalogue: "local_v3",
    index: 2,
  },
  {
    name: "a player who has already started on the pictures gets them",
    stored: { [max3]: "3", [index4]: "1", [max4]: "1" },
    catalogue: "local_v4",
    index: 1,
  },
])("the catalogue: $name", async ({ stored, config, catalogue, index }) => {
  const { levels, store } = await open(stored, config);
  expect([levels.catalogue, store.levelIndex]).toEqual([catalogue, index]);
});

test("the larger boards come with the player's first level or never", async () => {
  const { texts, store, solve } = await open({}, { jigsawVersion: 2 });
  expect(store.engine.pictureKey).toBe("level_1");
  solve();
  await store.startNext();
  expect(store.engine.pictureKey).toBe("level_2_large");
  expect(texts.texts.get("block_jigsaw_version")).toBe("2");
  const { texts: later } = await open({ [max4]: "1" }, { jigsawVersion: 2 });
  expect(later.texts.has("block_jigsaw_version")).toBe(false);
});

test("a won level counts at once, and its saved state is removed", async () => {
  const { texts, solve, settled, levels, store, tasks } = await open({}, { justJigsaw: false });
  expect(texts.texts.has("current_casual_game_v1")).toBe(true);
  solve();
  await settled();
  expect(texts.texts.has("current_casual_game_v1")).toBe(false);
  expect([texts.texts.get(index3), texts.texts.get(max3)]).toEqual(["1", "1"]);
  expect(tasks.updateCasualTask).toHaveBeenCalledOnce();
  // The bar still shows the won level.
  expect([levels.curCasualIndex, store.levelIndex]).toEqual([1, 0]);
});

test("a group's reward is paid with its last level, and multiplied later", async () => {
  const { store, coins, solve } = await open({ [index3]: "1", [max3]: "1" }, { justJigsaw: false });
  solve();
  expect(coins.balance).toBe(0);
  await store.startNext();
  solve();
  expect([coins.balance, store.unseenReward]).toEqual([5, 5]);
  store.multiplyReward();
  expect([coins.balance, store.unseenReward]).toEqual([30, 30]);
});

test("hints: players get three with the first level, and the pieces that they have placed are restored later", async () => {
  const { store, props, texts, settled, logEvent } = await open();
  expect(props.hint).toBe(3);
  expect(store.useHintProperty()).toBe(true);
  expect([props.hint, store.hintCount]).toEqual([2, 1]);
  // A hint for a video isn't reported as an earned prop.
  store.addHint();
  const earned = logEvent.mock.calls.filter(([name]) => name === "earn_virtual_currency");
  expect([props.hint, earned.length]).toEqual([3, 1]);
  await settled();
  const later = await open({}, {}, texts);
  expect(later.props.hint).toBe(0);
  expect(later.store.engine.pieces.map(String)).toEqual(store.engine.pieces.map(String));
  expect(later.store.useHintProperty()).toBe(false);
});

test.each([
  { name: "has been replaced by another", change: { id: "jigsaw_2" }, errors: 0 },
  { name: "had another outline", change: { currentBoardData: ["99", ...Array(7).fill("0")] }, errors: 0 },
  {
    name: "was cut into other pieces of the same size",
    change: { currentCandidateList: ["0-1,1|1,0-0,0", "1-2,2|2,2"] },
    errors: 0,
  },
  { name: "has an unreadable piece", change: { currentCandidateList: ["0-1,?-0,0", "1"] }, errors: 1 },
  { name: "has a piece outside the board", change: { currentCandidateList: ["0-1,1-0,3", "1"] }, errors: 1 },
])("a saved level that $name starts over", async ({ change, errors }) => {
  const { texts, store, settled } = await open();
  store.useHintProperty();
  await settled();
  const saved = JSON.parse(texts.texts.get("current_casual_game_v1") ?? "");
  texts.texts.set("current_casual_game_v1", JSON.stringify({ ...saved, ...change }));
  const later = await open({}, {}, texts);
  expect([later.store.engine.pieces.length, later.store.engine.board.hintList]).toEqual([2, []]);
  expect(later.reportError).toHaveBeenCalledTimes(errors);
});

test("levels that fail to load can be requested again, and otherwise the saved level stays", async () => {
  const { texts, store, settled } = await open();
  store.useHintProperty();
  await settled();
  const saved = texts.texts.get("current_casual_game_v1");
  answers.push(true, false);
  const left = await open({}, {}, texts);
  await settled();
  expect([left.store.engine.pieces, texts.texts.get("current_casual_game_v1")]).toEqual([[], saved]);
  answers.push(true, true);
  const later = await open({}, {}, texts);
  expect(later.store.engine.board.hintList).toEqual(store.engine.board.hintList);
});

test("a page that was left starts no level that loads late, over the one that is being played on another page", async () => {
  const { texts, store, settled } = await open();
  store.useHintProperty();
  await settled();
  const played = texts.texts.get("current_casual_game_v1");
  const left = await open({}, {}, texts, { isClosed: true });
  await settled();
  expect([left.store.engine.pieces, texts.texts.get("current_casual_game_v1")]).toEqual([[], played]);
});

test("after the last level, the first one comes again, and the progress stays", async () => {
  const { store, levels, solve } = await open({ [index4]: "999", [max4]: "999" });
  solve();
  expect(levels.isDone).toBe(true);
  await store.startNext();
  expect(store.engine.pictureKey).toBe("level_1");
  solve();
  expect(levels.curCasualIndex).toBe(1000);
});

test("analytics is told of a level that is left, unless it was won", async () => {
  const { store, solve, reports, logEvent } = await open();
  const results = () =>
    logEvent.mock.calls.flatMap(([name, given]) =>
      name === "level_end" ? [[given?.level, given?.result]] : [],
    );
  reports.didLeave(store);
  solve();
  reports.didLeave(store);
  expect(results()).toEqual([
    [1, "exit"],
    [1, "success"],
  ]);
});
