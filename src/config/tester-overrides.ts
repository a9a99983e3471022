import { type Clock, systemClock } from "../base/clock";

interface TesterOverrides {
  /** Shows on the classic game's last page how its pieces were dealt. */
  readonly isDifficultDebugMode: boolean;
  /** What endless games are dealt by in the place of what players get. */
  readonly difficultCurve: { readonly name: string } | undefined;
  /** What the weekly event takes for now, in milliseconds since the epoch. */
  readonly activityDebugDate: number | undefined;
}

/** Where the game looks for what testers have set. Their tools put it here. */
export const testerOverrides: { current?: TesterOverrides } = {};

/** By it the weekly event takes its turns, and dates its trophies. */
export const activityClock: Pick<Clock, "now"> = {
  now: () => testerOverrides.current?.activityDebugDate ?? systemClock.now(),
};
