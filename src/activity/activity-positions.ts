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

/** How far the player has come in each activity: when a wrong clock is set right, an earlier one comes back. */
export class ActivityPositions {
  /** As they are stored, by the activities' ids. */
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
    this.texts = latest && text ? { ...texts, [latest.activityId]: text } : texts;
    return latest;
  }

  /** The first level where the player was there too long ago: then it is another turn of the activity. */
  levelIn({ id }: BAActivity): number {
    const saved = readGameState(this.texts[id]);
    return saved && isRecent(saved, this.services.clock.now()) ? saved.levelIndex : 0;
  }

  save({ id }: BAActivity, levelIndex: number): void {
    const { preferences, clock } = this.services;
    const text = writeGameState(id, levelIndex, clock.now());
    this.texts = { ...this.texts, [id]: text };
    void preferences.write(activityLevelIndex, text);
    void preferences.write(activityLevelIndices, this.texts);
  }
}
