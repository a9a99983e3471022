import type { AchievementStore } from "../daily/awards/achievement-store";
import type { ActivityResources } from "./activity-resources";

/** The trophies for finished parts of activities. Their pictures and titles come with the activities' packs. */
export class ActivityAwards {
  constructor(
    private readonly store: Pick<AchievementStore, "ready" | "awards" | "addOrUpdateAward">,
    private readonly resources: ActivityResources,
  ) {}

  /** The running activity has been played so far. */
  async earn(id: string, offset: number, finishedGroups: number): Promise<void> {
    await this.store.addOrUpdateAward({
      id,
      i: finishedGroups,
      r: this.resources.pictureAfter(finishedGroups) ?? null,
      t: this.resources.title ?? null,
      o: offset,
    });
  }

  /** Packs that didn't come in their week, or stayed behind on another phone, are still owed to the awards. */
  async complete(): Promise<void> {
    await this.store.ready;
    for (const award of this.store.awards) {
      const look = await this.resources.awardLook(award.id, award.i);
      if (look) await this.store.addOrUpdateAward({ ...award, ...look });
    }
  }
}
