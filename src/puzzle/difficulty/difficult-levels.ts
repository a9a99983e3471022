import { parse, record, string } from "valibot";
import { parseObject } from "../../base/parse-object";
import { type CandidateConf, candidateConfSchema, type DifficultLevel } from "./difficult-level";

/** Levels by name. */
export type DifficultLevels = ReadonlyMap<string, CandidateConf>;

const families = [
  "1",
  "11",
  "111",
  "1111",
  "11111",
  "11|11",
  "01|11",
  "10|11|01",
  "01|11|10",
  "10|11|10",
  "11|10|10",
  "10|10|11",
  "100|100|111",
  "111|111|111",
];

/** A value for each of the families above; 0 if the level doesn't use it. */
const values = {
  "daily-diff": [1.1, 1.5, 2, 2, 4, 2, 2, 0, 0, 0, 0, 0, 4, 4],
  "diff-1": [9.1, 10, 11.1, 12.5, 50, 10, 20, 0, 0, 0, 0, 0, 0, 100],
  "diff-2": [10, 11.1, 11.1, 11.1, 22.2, 11.1, 26.7, 0, 0, 0, 0, 0, 0, 33.3],
  "diff-3": [10, 12.5, 11.1, 16.7, 20, 12.5, 25, 0, 0, 0, 0, 0, 66.7, 25],
  "diff-4": [10, 14.3, 14.3, 16.7, 25, 14.3, 25, 0, 0, 0, 0, 0, 33.3, 14.3],
  "diff-5": [12.5, 20, 20, 20, 25, 10, 33.3, 0, 0, 0, 100, 100, 33.3, 8.3],
  "diff-6": [14.3, 25, 22.2, 22.2, 20, 11.1, 40, 200, 200, 200, 80, 80, 33.3, 8.3],
  "diff-7": [16.7, 33.4, 22.2, 20, 25, 12.5, 44.4, 100, 100, 100, 76.9, 76.9, 28.6, 8.6],
  "diff-8": [25, 40, 28.6, 20, 25, 20, 50, 100, 100, 50, 66.7, 66.7, 25, 7.7],
  "diff-9": [50, 50, 50, 50, 25, 50, 50, 33.3, 33.3, 40, 66.7, 66.7, 20, 7.1],
  "diff-10": [100, 200, 200, 100, 20, 100, 100, 25, 25, 33.3, 66.7, 66.7, 16.7, 6.25],
  "diff-11": [17.5, 20, 20, 20, 25, 25, 33.3, 0, 0, 0, 100, 100, 33.3, 15],
  "safe-1": [7.1, 14.3, 14.3, 16.7, 0, 7.1, 16.7, 0, 0, 0, 100, 100, 0, 0],
  "safe-2": [16.7, 16.7, 16.7, 16.7, 100, 10, 14.3, 0, 0, 0, 50, 50, 200, 0],
  "diff-activity-1": [1.15, 1.125, 1, 0.9, 0.8, 0.9, 1, 0, 0, 0, 0.9, 0.9, 0.8, 0],
  "diff-activity-2": [0.875, 1.025, 1.1, 1.075, 0.975, 1.075, 1.1, 0, 0, 0, 1.075, 1.075, 0.975, 0],
  "diff-activity-3": [0.725, 0.825, 1, 1.1, 1.2, 1.1, 1, 0, 0, 0, 1.1, 1.1, 1.2, 0],
  "diff-12": [50, 20, 20, 20, 25, 25, 33.3, 0, 0, 0, 70, 70, 30, 15],
  "diff-12-14-0.1": [50, 20, 20, 20, 25, 20, 33.3, 0, 0, 0, 70, 70, 30, 12],
  "diff-12-14-0.25": [62.5, 27.5, 25, 22.5, 23.75, 23.75, 33.3, 0, 0, 0, 72.5, 72.5, 28.75, 12.75],
  "diff-12-14-0.5": [75, 35, 30, 25, 22.5, 22.5, 33.3, 0, 0, 0, 75, 75, 27.5, 10.5],
  "diff-14": [100, 50, 40, 30, 20, 20, 33.3, 0, 0, 0, 80, 80, 25, 6],
  "diff-0": [1.1, 1.8, 2.2, 1.8, 2.8, 1.8, 2.8, 0, 0, 0, 0, 0, 2.8, 1.1],
};

const candidateConf = (row: readonly number[]): CandidateConf =>
  new Map(families.map((key, index) => [key, row[index] ?? 0] as const).filter(([, value]) => value > 0));

export const builtInLevels: DifficultLevels = new Map(
  Object.entries(values).map(([name, row]) => [name, candidateConf(row)]),
);

/** An unknown name gets the values of "diff-5". */
export const getLevel = (levels: DifficultLevels, name: string): DifficultLevel => ({
  name,
  candidateConf: (levels.get(name) ?? levels.get("diff-5")) as CandidateConf,
});

/** Replaces levels with remote ones of the same name. If one of them is invalid, throws and replaces none. */
export const withRemoteLevels = (levels: DifficultLevels, text: string): DifficultLevels =>
  new Map([...levels, ...Object.entries(parse(record(string(), candidateConfSchema), parseObject(text)))]);
