import type { Clock } from "../../base/clock";
import { PlayTime } from "../../base/play-time";
import type { ReportError } from "../../base/report-error";
import type { LifecycleStore } from "../../navigation/lifecycle-store";
import { Log } from "../../reporting/log";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import type { BAActivity, BALevel } from "../rules/activity";
import { type ActivityGameData, belongsTo, currentActivityGame } from "../rules/activity-game-data";

interface SavedLevelServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write" | "remove">;
  readonly clock: Clock;
  readonly reportError: ReportError;
}

/** Where an unfinished level waits for the player. There is one such place: another level takes it over. */
export class SavedLevel {
  /** How long the level has been played on this page: each visit is told by itself. */
  readonly time: PlayTime;

  constructor(
    private readonly activity: BAActivity,
    readonly level: BALevel,
    private readonly page: Pick<LifecycleStore, "isClosed">,
    private readonly services: SavedLevelServices,
  ) {
    this.time = new PlayTime(services.clock);
  }

  /**
   * Takes the level up where it was left, or begins it afresh: to be called when all that it needs is there. Whoever has
   * left the page by then may play the same level on another one.
   */
  async start(takeUp: (saved: ActivityGameData) => void, begin: () => void): Promise<void> {
    const saved = await this.services.preferences.read(currentActivityGame);
    if (this.page.isClosed) return;
    if (saved && belongsTo(saved, this.activity, this.level)) {
      try {
        takeUp(saved);
        Log.d(`load game data ${saved.l_i}`, "Game");
        return;
      } catch (error) {
        this.services.reportError(error, "The saved level of the activity is unreadable");
      }
    }
    begin();
  }

  save(state: Omit<ActivityGameData, "a_i" | "l_i" | "l_t" | "duration">): void {
    const { levelId, type } = this.level;
    const saved = { a_i: this.activity.id, l_i: levelId, l_t: type, duration: this.time.total, ...state };
    void this.services.preferences.write(currentActivityGame, saved);
  }

  remove(): void {
    void this.services.preferences.remove(currentActivityGame);
  }
}
