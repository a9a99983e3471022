import { parse } from "valibot";
import { expect, test, vi } from "vitest";
import { seededRandom } from "../../base/random";
import { decodeReadableString } from "./bit-text";
import { currentCasualGame } from "./casual-game-data";
import { guideLevel, levelById } from "./casual-levels";
import { blockJigsawGuideConfig } from "./guide-level";
import { type BJLevelConfigV1, levelConfig } from "./level-config";
import { readPiece, writePiece } from "./saved-piece";

test.each([
  ["", []],
  ["gA==", [1]],
  ["+A==", [1, 1, 1, 1, 1, 0]],
  ["6QA=", [1, 1, 1, 0, 1, 0, 0, 1, 0]],
  ["//8=", Array(16).fill(1)],
])("%o holds the bits %o", (text, bits) => {
  expect(decodeReadableString(text, bits.length)).toEqual(bits);
});

test("a level with too few bits is rejected", () => {
  const shape = { r: 4, c: 4, d: "/w==" };
  expect(() => parse(levelConfig, { id: 1, maskPath: "level_1", shape, candidates: [] })).toThrow();
});

const configs = [1, 2].map(
  (id): BJLevelConfigV1 => ({ ...blockJigsawGuideConfig, id, maskPath: `level_${id}` }),
);

function source() {
  const configOf = (number: number) => {
    if (number === 13) throw new Error("unreadable");
    return configs.find(({ id }) => id === number) ?? (configs[0] as BJLevelConfigV1);
  };
  return { configOf, random: seededRandom(1), reportError: vi.fn() };
}

test.each([
  {
    grid: "11122,13332,43332,43335,44555",
    pieces: {
      "1,1,1|1,0,0": "0_0 0_1 0_2 1_0",
      "2,2|0,2|0,2": "0_3 0_4 1_4 2_4",
      "3,3,3|3,3,3|3,3,3": "1_1 1_2 1_3 2_1 2_2 2_3 3_1 3_2 3_3",
      "4,0|4,0|4,4": "2_0 3_0 4_0 4_1",
      "0,0,5|5,5,5": "3_4 4_2 4_3 4_4",
    },
  },
  { grid: "11,13", pieces: { "1,1|1,0": "0_0 0_1 1_0" } },
  { grid: "22,22", pieces: {} },
])("the grid $grid is cut into one piece per digit", ({ grid, pieces }) => {
  const level = levelById(grid, source());
  const targets = level.currentCandidateMatchBlock.map((cells) => cells.join(" "));
  expect(Object.fromEntries(level.currentCandidateList.map((shape, at) => [shape, targets[at]]))).toEqual(
    pieces,
  );
  expect(level.baseBoardData.every(({ count }) => count === 0)).toBe(true);
  expect(level).toMatchObject({ gameType: "square", bjAssetKey: null, currentHintList: [] });
});

test("a grid with uneven rows is rejected", () => {
  expect(() => levelById("111,22", source())).toThrow();
});

test.each([
  ["jigsaw_2", "level_2"],
  ["jigsaw_dog", "level_1"],
  ["jigsaw_99", "level_1"],
])("%s shows the picture %s", (id, key) => {
  const level = levelById(id, source());
  expect(level).toMatchObject({ id, bjAssetKey: key, gameType: "animal", currentHintList: [] });
  expect(level.currentBoardData.slice(10, 20).join(" ")).toBe("0 0 0 99 99 99 99 0 0 0");
  expect(level.currentCandidateList[2]).toBe(Array(4).fill("3:0:3,3:0:3,3:0:3,3:0:3").join("|"));
  expect(level.currentCandidateMatchBlock).toEqual([["1_0"], ["1_5"], ["5_1"], ["5_5"]]);
});

test("an unreadable picture level is replaced by the first one", () => {
  const from = source();
  expect(levelById("jigsaw_13", from)).toMatchObject({ id: "jigsaw_1", bjAssetKey: "level_1" });
  expect(from.reportError).toHaveBeenCalledOnce();
});

test("the lesson leaves the last piece to the player", () => {
  expect(guideLevel()).toMatchObject({
    id: "jigsaw_177",
    bjAssetKey: "level_177",
    currentHintList: [1, 2, 3],
  });
});

test("a level is stored with everything it needs, and missing fields of older records get their defaults", () => {
  const level = levelById("44331,44311,44361,22665,22225", source());
  const stored = JSON.parse(JSON.stringify(level));
  expect(parse(currentCasualGame.schema, stored)).toEqual(level);
  expect(stored.bjAssetKey).toBeNull();
  const { score, gameType, bjAssetKey, ...older } = stored;
  expect(parse(currentCasualGame.schema, older)).toEqual(level);
  expect(() => parse(currentCasualGame.schema, { ...stored, gameType: "round" })).toThrow();
  expect(() => parse(currentCasualGame.schema, { ...stored, rows: 6 })).toThrow();
});

test.each([
  ["0-0,1|1,1|0,1-3,4", { row: 3, col: 4 }],
  ["1-5|5--1,-1", undefined],
])("the piece %s is read and written", (text, place) => {
  const piece = readPiece(text);
  expect(piece.place).toEqual(place);
  expect(writePiece(piece)).toBe(text);
});

test("a shape alone is a piece in the tray", () => {
  expect(writePiece(readPiece("3:0:3,3:0:3"))).toBe("1-3:0:3,3:0:3--1,-1");
});
