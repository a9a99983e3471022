import { DateTimeUtils, DateUtil, type Moment } from "../base/calendar";

/** The leaderboards of one region, by period. */
export interface LeaderboardIds {
  readonly all: string;
  readonly month: string;
  readonly week: string;
}

/** The worldwide boards for a day. Those of a month or week are named after the first day following it. */
export function worldLeaderboards(day: Moment): LeaderboardIds {
  return { all: "all", month: `m@#${monthEnd(day)}`, week: `w@#${weekEnd(day)}` };
}

/** The same for one country, given by its two lower-case letters. */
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
