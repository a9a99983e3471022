/*
 * Checks which difficulty level a curve gives for a value, and which texts are accepted as remote
 * curves, remote levels and dealing settings. Remote curves are parsed against the built-in level
 * table, while `withRemoteLevels` merges remote levels into that table. Malformed texts have to
 * throw instead of being partly used.
 */
import { expect, test } from "vitest";
import { parseConfig } from "../../config/config-record";
import { allCurves } from "./all-curves";
import { type DifficultCurveV2, getDifficultLevel, parseCurve } from "./difficult-curve-v2";
import { builtInLevels, getLevel, withRemoteLevels } from "./difficult-levels";
import { DynamicDifficultyConfig } from "./dynamic-difficulty-config";

/**
 * An unknown curve name gives `undefined` here, so the comparison fails instead of the lookup
 * crashing.
 */
const levelNames = (curve: DifficultCurveV2 | undefined, values: number[]) =>
  curve && values.map((value) => getDifficultLevel(curve, value).name);

test("a curve returns the level of the last threshold reached", () => {
  const curve = (name: string) => allCurves.find((one) => one.name === name);
  // A threshold belongs to the level that it starts: 99 is still diff-5, 100 is already diff-6.
  expect(levelNames(curve("diff_curve_2"), [99, 100, 299, 300, 9999])).toEqual([
    "diff-5",
    "diff-6",
    "diff-7",
    "diff-8",
    "diff-10",
  ]);
  expect(levelNames(curve("diff_curve_1"), [0, 3, 8, 9])).toEqual(["diff-4", "diff-4", "diff-4", "diff-1"]);
  expect(levelNames(curve("diff_curve_12_14_round"), [0, 10, 11])).toEqual([
    "diff-12",
    "diff-12-14-0.5",
    "diff-14",
  ]);
});

test("a remote curve copies its levels from the table", () => {
  const curve = parseCurve(
    builtInLevels,
    '{"name":"x","configs":{"10":"unknown","9":"diff-1"},"first_seed":7}',
  );
  expect(curve).toMatchObject({ name: "x", firstSeed: 7 });
  expect(levelNames(curve, [9, 10])).toEqual(["diff-1", "unknown"]);
  // A level that the table lacks keeps its own name, but takes the shapes of diff-5.
  expect(getDifficultLevel(curve, 10).candidateConf).toEqual(getLevel(builtInLevels, "diff-5").candidateConf);

  for (const faulty of [
    '{"name":"x"}',
    '{"configs":{}}',
    '{"configs":{"1st":"diff-5"}}',
    '{"configs":{"1":5}}',
  ]) {
    expect(() => parseCurve(builtInLevels, faulty), faulty).toThrow();
  }
});

// `[[0]]` contains a group but no stage, and 4294967296 exceeds the limit of 1000 per entry.
test.each([
  ["no stages", '{"intent_seq":[[0]]}'],
  ["too many stages", '{"intent_seq":[[4294967296]]}'],
  ["a level without a shape to draw", '{"empty_curve":{"name":"x","conf":{}}}'],
])("dealing by the board rejects %s", (_, text) => {
  expect(() => parseConfig(DynamicDifficultyConfig.schema, text)).toThrow();
});

test("remote levels replace those of the same name, unless one of them has no shape to draw", () => {
  const levels = withRemoteLevels(builtInLevels, '{"diff-5":{"1":3},"new":{"11":1}}');
  expect([...getLevel(levels, "diff-5").candidateConf]).toEqual([["1", 3]]);
  // The fallback is looked up in the merged table, so an unknown name follows the replaced diff-5.
  expect([...getLevel(levels, "unknown").candidateConf]).toEqual([["1", 3]]);
  expect([...levels.keys()]).toEqual([...builtInLevels.keys(), "new"]);

  // A rotated shape isn't a family's key, and 0 removes a family.
  for (const faulty of [
    '{"a":{}}',
    '{"a":{"1|1":2}}',
    '{"a":{"1":0}}',
    '{"a":{"1":"2"}}',
    '{"a":{"1":1},"b":{}}',
  ]) {
    // One faulty level rejects the whole text: `b` is empty, so the valid `a` is refused too.
    expect(() => withRemoteLevels(builtInLevels, faulty), faulty).toThrow();
  }
});
