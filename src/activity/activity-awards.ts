import type { AchievementStore } from "../daily/awards/achievement-store";
import type { ActivityResources } from "./activity-resources";

/** Awards trophies for finished groups of levels. Their pictures and titles are in the activities' packs. */
export class ActivityAwards {
  constructor(
    private readonly store: Pick<AchievementStore, "ready" | "awards" | "addOrUpdateAward">,
    private readonly resources: ActivityResources,
  ) {}

  /** Adds or raises the running activity's trophy. */
  async earn(id: string, offset: number, finishedGroups: number): Promise<void> {
    await this.store.addOrUpdateAward({
      id,
      i: finishedGroups,
      r: this.resources.pictureAfter(finishedGroups) ?? null,
      t: this.resources.title ?? null,
      o: offset,
    });
  }

  /** Adds missing pictures and titles, if their packs couldn't be loaded before or the player has changed phones. */
  async complete(): Promise<void> {
    await this.store.ready;
    for (const award of this.store.awards) {
      const look = await this.resources.awardLook(award.id, award.i);
      if (look) await this.store.addOrUpdateAward({ ...award, ...look });
    }
  }
}
