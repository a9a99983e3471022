import { DateTimeUtils, DateUtil, type Moment } from "../base/calendar";

/** The boards of one scope by their period. */
export interface LeaderboardIds {
  readonly all: string;
  readonly month: string;
  readonly week: string;
}

/** The boards of a day: those of a month and a week are named by the first day after it. */
export function worldLeaderboards(day: Moment): LeaderboardIds {
  return { all: "all", month: `m@#${monthEnd(day)}`, week: `w@#${weekEnd(day)}` };
}

/** The same for the players of one country, which two small letters stand for. */
export function countryLeaderboards(day: Moment, country: string): LeaderboardIds {
  return {
    all: `c_${country}`,
    month: `cm_${country}@#${monthEnd(day)}`,
    week: `cw_${country}@#${weekEnd(day)}`,
  };
}

function monthEnd(day: Moment): number {
  const date = new Date(day);
  return DateTimeUtils.yyyyMMddNum(new Date(date.getFullYear(), date.getMonth() + 1));
}

const weekEnd = (day: Moment): number => DateTimeUtils.yyyyMMddNum(DateUtil.nextMonday(day));
