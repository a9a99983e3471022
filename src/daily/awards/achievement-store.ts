import { action, observableRef } from "mobx";
import { type InferOutput, nullish, object, parse, string } from "valibot";
import type { Clock } from "../../base/clock";
import { whole } from "../../base/number-schemas";
import type { ReportError } from "../../base/report-error";
import { Log } from "../../reporting/log";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

const achievementModelSchema = object({
  /** The activity. */
  id: string(),
  /** The stage that the player has reached in it. */
  i: whole,
  /** When the award was first earned, in seconds since the epoch. */
  d: whole,
  /** The picture's path in the folder of the activities' packs; `null` until the pack is loaded. */
  r: nullish(string(), null),
  /** The activity's title, in the language in which it was earned. */
  t: nullish(string(), null),
  /** Activities are repeated: the number of the run. */
  o: nullish(whole, null),
});

/** A trophy for taking part in an activity. */
export type AchievementModel = Readonly<InferOutput<typeof achievementModelSchema>>;

/** The player's trophies, the newest first. */
export class AchievementStore {
  @observableRef accessor awards: readonly AchievementModel[] = [];
  readonly ready: Promise<void>;
  /** Stored entries that this version can't read. They are kept, since another version may. */
  private readonly unreadable: string[] = [];

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly clock: Pick<Clock, "now">,
    private readonly reportError: ReportError,
  ) {
    this.ready = this.init();
  }

  /** Adds a trophy, raises its stage, or adds its picture. It keeps its date and its first title. */
  async addOrUpdateAward(award: Omit<AchievementModel, "d">): Promise<void> {
    await this.ready;
    const old = this.awards.find(({ id, o }) => id === award.id && o === award.o);
    const bringsPicture = old?.i === award.i && !old.r && award.r;
    if (old && old.i >= award.i && !bringsPicture) return;
    const raised = old
      ? { ...old, i: award.i, r: award.r, t: old.t ?? award.t }
      : { ...award, d: Math.trunc(this.clock.now() / 1000) };
    const others = this.awards.filter((other) => other !== old);
    this.show([raised, ...others].sort((a, b) => b.d - a.d));
    const texts = this.awards.map((award) => JSON.stringify(award));
    await this.preferences.write(preferenceKeys.activityAwards, [...texts, ...this.unreadable]);
  }

  private async init(): Promise<void> {
    const awards: AchievementModel[] = [];
    for (const text of await this.preferences.read(preferenceKeys.activityAwards)) {
      try {
        awards.push(parse(achievementModelSchema, JSON.parse(text)));
      } catch (error) {
        this.unreadable.push(text);
        this.reportError(error, "A stored award is unreadable");
      }
    }
    this.show(awards);
    Log.d(`AchievementStore load ${awards.map(({ id, i }) => `${id}/${i}`)}`, "Daily");
  }

  @action private show(awards: readonly AchievementModel[]): void {
    this.awards = awards;
  }
}
