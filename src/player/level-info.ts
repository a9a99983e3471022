import { nullish, number, object, pipe, transform } from "valibot";
import type { Colour } from "../base/colour";
import { whole } from "../base/number-schemas";
import { clamp } from "../base/numbers";

/** The total number of cups for each level, from level 0. */
const cupsOfLevels: readonly number[] = [
  [0, 2, 40, 80, 120, 160, 200, 240, 280, 320],
  [360, 400, 480, 540, 620, 800, 1000, 1200, 1600, 2000],
  [2400, 2800, 3200, 3600, 4200, 4800, 5500, 6300, 7200, 8200],
  [9300, 10500, 11800, 13200, 14700, 16300, 18000, 20000, 22000, 24000],
  [26000, 28000, 30000, 32000, 34000, 36000, 38000, 40000, 42500, 45000],
  [47500, 50000, 55000, 60000, 65000, 70000, 80000, 90000, 100000, 110000],
  [120000],
].flat();

const highestLevel = cupsOfLevels.length - 1;
const highestBadge = 50;

/** Each entry is the score for one more cup, from the first cup on. */
const scoresOfCups: readonly number[] = [
  [10, 100, 200, 300, 400, 500, 600, 700, 900, 1100],
  [1300, 1600, 1900, 2300, 2600, 3000, 3500, 4000, 4500, 5000],
  [7500, 8000, 11500, 15000, 18500, 22000, 28000, 35000, 42000, 50000],
  [70000, 90000, 110000, 130000, 150000, 170000, 190000, 210000, 230000, 250000],
].flat();

/** How many entries of an ascending list are at or below a value. */
const stepsUpTo = (steps: readonly number[], value: number): number =>
  steps.filter((step) => step <= value).length;

/** The player's cups and the resulting level: 13.5 is halfway from level 13 to 14. */
export class LevelInfo {
  /** The colour of the level's name. */
  readonly textColor: Colour = 0xffb5d4e2;
  readonly doubleLevel: number;
  readonly cups: number;

  constructor({ doubleLevel = 0, cups = 0 } = {}) {
    this.doubleLevel = doubleLevel || LevelInfo.getDoubleLevelByCups(cups);
    this.cups = cups;
  }

  /** A level with the least cups that it needs. */
  static getLevelInfo(level: number): LevelInfo {
    return new LevelInfo({ doubleLevel: level, cups: cupsOfLevels[clamp(level, 0, highestLevel)] });
  }

  static getDoubleLevelByCups(cups: number): number {
    const level = stepsUpTo(cupsOfLevels, cups) - 1;
    const from = cupsOfLevels[level];
    const to = cupsOfLevels[level + 1];
    if (from === undefined) return 0;
    return to === undefined ? level : level + (cups - from) / (to - from);
  }

  /** The cups earned by one game with this score. */
  static getCupsFromScore(score: number): number {
    return stepsUpTo(scoresOfCups, score);
  }

  get level(): number {
    return Math.trunc(this.doubleLevel);
  }

  get name(): string {
    return `Lv ${clamp(this.level, 0, highestLevel)}`;
  }

  /** The badge of the level. The highest levels share one. */
  get levelImage(): string {
    const badge = clamp(this.level, 0, highestBadge);
    return `assets/images/level/small_normal/Lv${badge}.webp`;
  }

  getLevelInfoByAddCups(added: number): LevelInfo {
    return new LevelInfo({ cups: this.cups + added });
  }

  toJSON() {
    return { level: this.doubleLevel, cups: this.cups };
  }
}

export const levelInfoSchema = pipe(
  object({ level: nullish(number(), 0), cups: nullish(whole, 0) }),
  transform(({ level, cups }) => new LevelInfo({ doubleLevel: level, cups })),
);
