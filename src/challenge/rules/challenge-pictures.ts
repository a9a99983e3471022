import type { Moment } from "../../base/calendar";

/** Months are numbered from 1. Each has four pictures to earn. */
export const monthPicture = (month: number, place: number): string =>
  `assets/images/challenge/month_${month}_${place}.webp`;

/** The placeholder for a picture that isn't earned yet. */
export const lockedPicture = (place: number): string =>
  `assets/images/challenge/reward_bg_month_${place}.webp`;

const monthOf = (day: Moment): number => new Date(day).getMonth() + 1;

/** The item to collect in the month's challenges. */
export const monthItem = (day: Moment): string =>
  `assets/images/challenge/gem/game_month_${monthOf(day)}_gem.webp`;

/** The same item as a small icon for the month. */
export const monthMark = (day: Moment): string =>
  `assets/images/challenge/gem/month_${monthOf(day)}_gem_task.webp`;
