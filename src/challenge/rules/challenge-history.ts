import { type GameDailyChallengeConfig, getCompletedIcons } from "./game-daily-challenge-config";

/** The pictures earned in a month. */
export interface ChallengeRewardEvent {
  /** As in "2024-05". */
  readonly dateTimeOfYearMonth: string;
  readonly list: readonly string[];
  /** The number of the month's finished days. */
  readonly count: number;
}

/** For a month as in "2024-05". */
export const countOfMonth = (days: ReadonlySet<string>, month: string): number =>
  [...days].filter((day) => day.startsWith(month)).length;

/** Every month with finished days, the latest first. */
export function monthRewards(
  days: ReadonlySet<string>,
  config: GameDailyChallengeConfig,
): ChallengeRewardEvent[] {
  const months = [...new Set([...days].map((day) => day.slice(0, 7)))].sort().reverse();
  return months.map((month) => {
    const count = countOfMonth(days, month);
    const list = getCompletedIcons(config, Number(month.slice(5)), count);
    return { dateTimeOfYearMonth: month, list, count };
  });
}
