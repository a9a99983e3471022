import type { Clock } from "../base/clock";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import type { BAActivity } from "./rules/activity";
import {
  type ActivityGameState,
  activityLevelIndex,
  activityLevelIndices,
  isRecent,
  readGameState,
  writeGameState,
} from "./rules/activity-game-state";

interface PositionServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly clock: Pick<Clock, "now">;
}

/** One run of an activity. The next run starts from the beginning, and earns a trophy of its own. */
export interface Turn {
  readonly activity: BAActivity;
  /** The number of its slot in the calendar. */
  readonly offset: number;
}

const nameOf = ({ activity, offset }: Turn): string => `${activity.id}@${offset}`;

/** The player's progress in each run of an activity. Correcting a wrong clock can bring an earlier run back. */
export class ActivityPositions {
  /** The stored positions by their run's name, or by the activity's id alone if an earlier version stored them. */
  private texts: Readonly<Record<string, string>> = {};

  constructor(private readonly services: PositionServices) {}

  /** Returns the player's last position. */
  async load(): Promise<ActivityGameState | undefined> {
    const { preferences } = this.services;
    const [text, texts] = await Promise.all([
      preferences.read(activityLevelIndex),
      preferences.read(activityLevelIndices),
    ]);
    const latest = readGameState(text);
    this.texts = latest && text ? { [latest.activityId]: text, ...texts } : texts;
    return latest;
  }

  /** The next level in this run. A position stored without its run counts only if it is recent enough. */
  levelIn(turn: Turn): number {
    const saved = readGameState(this.texts[nameOf(turn)]);
    if (saved) return saved.levelIndex;
    const latest = readGameState(this.texts[turn.activity.id]);
    return latest && isRecent(latest, this.services.clock.now()) ? latest.levelIndex : 0;
  }

  save(turn: Turn, levelIndex: number): void {
    const { preferences, clock } = this.services;
    const text = writeGameState(turn.activity.id, levelIndex, clock.now());
    this.texts = { ...this.texts, [nameOf(turn)]: text };
    void preferences.write(activityLevelIndex, text);
    void preferences.write(activityLevelIndices, this.texts);
  }
}
