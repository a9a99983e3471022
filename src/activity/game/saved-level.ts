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

/** Stores an unfinished level. Only one is stored: another level replaces it. */
export class SavedLevel {
  /** How long the level has been played on this page. Each visit is logged separately. */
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
   * Continues the level where the player left it, or starts it from the beginning. To be called when everything is
   * loaded. If the page has been closed by then, does nothing: another page may be playing the same level.
   */
  async start(resume: (saved: ActivityGameData) => void, begin: () => void): Promise<void> {
    const saved = await this.services.preferences.read(currentActivityGame);
    if (this.page.isClosed) return;
    if (saved && belongsTo(saved, this.activity, this.level)) {
      try {
        resume(saved);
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
