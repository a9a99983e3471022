import type { Moment } from "../../base/calendar";

/** Months count from 1, and each has four pictures to earn. */
export const monthPicture = (month: number, place: number): string =>
  `assets/images/challenge/month_${month}_${place}.webp`;

/** In place of a picture that is still to be earned. */
export const lockedPicture = (place: number): string =>
  `assets/images/challenge/reward_bg_month_${place}.webp`;

const monthOf = (day: Moment): number => new Date(day).getMonth() + 1;

/** What the month's challenges collect. */
export const monthItem = (day: Moment): string =>
  `assets/images/challenge/gem/game_month_${monthOf(day)}_gem.webp`;

/** The same, smaller, as the month's mark. */
export const monthMark = (day: Moment): string =>
  `assets/images/challenge/gem/month_${monthOf(day)}_gem_task.webp`;
