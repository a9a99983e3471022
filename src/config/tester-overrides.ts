import { type Clock, systemClock } from "../base/clock";

interface TesterOverrides {
  /** Shows on the classic game's last page how its pieces were dealt. */
  readonly isDifficultDebugMode: boolean;
  /** The difficulty curve for endless games, instead of the player's own. */
  readonly difficultCurve: { readonly name: string } | undefined;
  /** The weekly event's current time, in milliseconds since the epoch. */
  readonly activityDebugDate: number | undefined;
}

/** Where the game reads testers' settings. The testers' tools set it. */
export const testerOverrides: { current?: TesterOverrides } = {};

/** The clock for the weekly event's schedule and the dates of its trophies. */
export const activityClock: Pick<Clock, "now"> = {
  now: () => testerOverrides.current?.activityDebugDate ?? systemClock.now(),
};
