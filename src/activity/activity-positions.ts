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

/** An activity's turn. The next time it comes, it begins anew, and earns a trophy of its own. */
export interface Turn {
  readonly activity: BAActivity;
  /** The number of its week. */
  readonly offset: number;
}

const nameOf = ({ activity, offset }: Turn): string => `${activity.id}@${offset}`;

/** How far the player has come in each turn: when a wrong clock is set right, an earlier one comes back. */
export class ActivityPositions {
  /** As they are stored, by the names of their turns. Earlier versions knew them by the activities' ids alone. */
  private texts: Readonly<Record<string, string>> = {};

  constructor(private readonly services: PositionServices) {}

  /** Answers where the player was last. */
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

  /** The first level where the player hasn't been yet. One without its turn may be too old to belong to this one. */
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
