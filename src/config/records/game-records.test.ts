import { expect, test } from "vitest";
import { type ConfigRecord, parseConfig } from "../config-record";
import { AnalysisConfig, isReported } from "./analysis-config";
import { CandidateHolderConfig, getPrice } from "./candidate-holder-config";
import { GamePropertyConfig, getRotatePropertyPrice } from "./game-property-config";
import { GameRoundConfig, getProgress } from "./game-round-config";

const parse = <T>(record: ConfigRecord<T>, text: string): T => parseConfig(record.schema, text);

test("each round needs more points than the one before", () => {
  const progress = (score: number) => getProgress(GameRoundConfig.fallback, score);
  expect(progress(0)).toBe(1);
  expect(progress(273)).toBeCloseTo(2.12166, 4);
  expect([800, 7500, 23750].map(progress)).toEqual([3, 6.5, 10.55]);

  const rounds = [199, 200, 3499, 3500, 5999, 6000, 12500];
  expect(rounds.map(progress).map(Math.floor)).toEqual([1, 2, 4, 5, 5, 6, 8]);
  expect(getProgress(parse(GameRoundConfig, '{"d_score_step":[100]}'), 1100)).toBe(3);
});

test("prices follow their list, and then stay at its last entry", () => {
  const property = parse(GamePropertyConfig, '{"rotate_price":[10,20,40]}');
  expect([0, 1, 2, 9].map((count) => getRotatePropertyPrice(property, count))).toEqual([10, 20, 40, 40]);
  const holder = parse(CandidateHolderConfig, '{"free_holder":false,"holder_price":[10,20,30]}');
  expect([0, 1, 2, 9].map((count) => getPrice(holder, count))).toEqual([10, 20, 30, 30]);
  expect(getPrice(parse(CandidateHolderConfig, '{"holder_price":[]}'), 0)).toBe(5);
});

test("invalid values are refused", () => {
  const senseless: [ConfigRecord<unknown>, string][] = [
    [GameRoundConfig, '{"d_score_step":[]}'],
    [GameRoundConfig, '{"d_score_step":[200,0]}'],
    [GameRoundConfig, '{"reward_multi_l":[2,3]}'],
    [GamePropertyConfig, '{"refresh_price":[]}'],
    [GamePropertyConfig, '{"refresh_price":[-1]}'],
  ];
  for (const [record, text] of senseless) expect(() => parse(record, text), text).toThrow();
});

test("a detailed report is sent up to an active day and a number of pieces", () => {
  const config = parse(AnalysisConfig, '{"candidates_refresh":2,"place_block":100}');
  expect([1, 2, 3].map((day) => isReported(config, "candidatesRefresh", 100, day))).toEqual([
    true,
    true,
    false,
  ]);
  expect(isReported(config, "placeBlock", 100, 500)).toBe(true);
  expect(isReported(config, "placeBlock", 101, 1)).toBe(false);
  expect(isReported(AnalysisConfig.fallback, "placeBlock", 1, 1)).toBe(false);
});
