import { action, computed, observable } from "mobx";
import { BlockJigsawConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { finishedGames, preferenceKeys } from "../storage/preference-keys";
import { gameOverCountTotal } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The catalogues with their numbers of levels: pictures mixed with square levels, and only pictures. */
const catalogues = { local_v3: 4000, local_v4: 1000 } as const;

type Catalogue = keyof typeof catalogues;

interface LevelServices {
  readonly preferences: SharedPreferenceHelper;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "setBPlay">;
}

/** The player's progress in the jigsaw levels. */
export class CasualLevelStore {
  @observable accessor catalogue: Catalogue = "local_v4";
  /** The level that is played next, counted from 0. */
  @observable accessor curCasualIndex = 0;
  /** The farthest level that the player has reached. */
  @observable accessor maxCasualIndex = 0;

  constructor(private readonly services: LevelServices) {}

  get levelCount(): number {
    return catalogues[this.catalogue];
  }

  /** In the mixed catalogue, every fourth level is a picture, starting with the first. */
  get curGameType(): "animal" | "square" {
    return this.catalogue === "local_v4" || this.curCasualIndex % 4 === 0 ? "animal" : "square";
  }

  /** Whether every level has been played. */
  @computed get isDone(): boolean {
    return this.curCasualIndex >= this.levelCount;
  }

  /** Chooses the catalogue. Has to be called before a game starts, and before the progress is shown anywhere. */
  async ensureInitialized(): Promise<void> {
    const { preferences } = this.services;
    const catalogue = await this.chooseCatalogue();
    const [index, maxIndex] = await Promise.all([
      preferences.read(preferenceKeys.currentCasualGameIndex(catalogue)),
      preferences.read(finishedGames[catalogue]),
    ]);
    this.show(catalogue, index, maxIndex);
  }

  async next(): Promise<void> {
    if (!this.isDone) await this.resetCurCasualIndex(this.curCasualIndex + 1);
  }

  /** Resets the progress to the first level. */
  @action async resetCasualGameIndex(): Promise<void> {
    this.maxCasualIndex = 0;
    await this.resetCurCasualIndex(0);
  }

  @action async resetCurCasualIndex(index: number): Promise<void> {
    const { preferences, analytics } = this.services;
    this.curCasualIndex = index;
    this.maxCasualIndex = Math.max(index, this.maxCasualIndex);
    await Promise.all([
      preferences.write(preferenceKeys.currentCasualGameIndex(this.catalogue), index),
      preferences.write(finishedGames[this.catalogue], this.maxCasualIndex),
    ]);
    analytics.setBPlay(await gameOverCountTotal(preferences));
  }

  /**
   * Players get the catalogue of pictures if the remote configuration says so, except for those who have only played
   * the mixed one. The version of the pictures is fixed before the first level is won, and never changes afterwards.
   */
  private async chooseCatalogue(): Promise<Catalogue> {
    const { preferences, remoteConfig } = this.services;
    const { justJigsaw, jigsawVersion } = remoteConfig.read(BlockJigsawConfig);
    const [mixed, pictures] = await Promise.all([
      preferences.read(finishedGames.local_v3),
      preferences.read(finishedGames.local_v4),
    ]);
    if (!justJigsaw) return "local_v3";
    if (mixed === 0 && pictures === 0 && jigsawVersion !== undefined) {
      await preferences.update(preferenceKeys.blockJigsawVersion, (version) => version ?? jigsawVersion);
    }
    return mixed === 0 || pictures > 0 ? "local_v4" : "local_v3";
  }

  @action private show(catalogue: Catalogue, index: number, maxIndex: number): void {
    this.catalogue = catalogue;
    this.curCasualIndex = index;
    this.maxCasualIndex = maxIndex;
  }
}
