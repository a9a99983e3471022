import { action, computed, observable, observableRef } from "mobx";
import { array, looseObject, parse } from "valibot";
import { whole } from "../base/number-schemas";
import type { Random } from "../base/random";
import type { ReportError } from "../base/report-error";
import { BlockJigsawConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import { gameOverCountTotal } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { type CasualEventConfig, casualEventConfig, groupOf } from "./rules/casual-event-config";
import type { CasualGameData } from "./rules/casual-game-data";
import { levelById } from "./rules/casual-levels";
import { type BJLevelConfigV1, levelConfig } from "./rules/level-config";

/** A level is only read whole when it is played. */
const levelList = array(looseObject({ id: whole }));

type LevelList = readonly { readonly id: number }[];

interface LevelServices {
  readonly preferences: SharedPreferenceHelper;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "setBPlay">;
  /** One of the packaged lists, by its name. */
  readonly loadList: (name: string) => Promise<unknown>;
  readonly random: Random;
  readonly reportError: ReportError;
}

/** Which jigsaw levels there are, and how far the player has come in them. */
export class CasualLevelStore {
  @observableRef accessor casualEventConfig: CasualEventConfig = {
    name: "",
    candidates: [],
    levelStep: [1],
    needGroup: false,
  };
  @observable accessor curCasualIndex = 0;
  /** The farthest level that the player has reached. */
  @observable accessor maxCasualIndex = 0;
  private levels: LevelList = [];
  /** They come before the others where they have a level too. */
  private overrides: LevelList = [];

  constructor(private readonly services: LevelServices) {}

  /** Every level has been played. */
  @computed get isDone(): boolean {
    return this.curCasualIndex >= this.casualEventConfig.candidates.length;
  }

  /** After the last level the first one comes again. */
  get curCasualId(): string {
    const { candidates } = this.casualEventConfig;
    return candidates[this.curCasualIndex] ?? candidates[0] ?? "";
  }

  /** The current level ends its group, which earns a reward. */
  get endsGroup(): boolean {
    const { casualEventConfig, curCasualIndex } = this;
    return (
      casualEventConfig.needGroup && groupOf(casualEventConfig, curCasualIndex).end === curCasualIndex + 1
    );
  }

  /** Loads the levels, which only this mode needs, and settles on a catalogue. To be called before each game. */
  async open(): Promise<void> {
    const { preferences, loadList } = this.services;
    const name = await this.chooseCatalogue();
    if (name === this.casualEventConfig.name) return;
    const version = await preferences.read(preferenceKeys.blockJigsawVersion);
    const [catalogue, levels, overrides, index, maxIndex] = await Promise.all([
      loadList(name),
      loadList("block_jigsaw_configs"),
      version === 2 ? loadList("override_block_jigsaw_configs") : [],
      preferences.read(preferenceKeys.currentCasualGameIndex(name)),
      preferences.read(preferenceKeys.casualGameMaxIndex(name)),
    ]);
    this.levels = parse(levelList, levels);
    this.overrides = parse(levelList, overrides);
    this.take(parse(casualEventConfig, catalogue), index, maxIndex);
  }

  /** The current level, unplayed. */
  buildLevel(): CasualGameData {
    const { random, reportError } = this.services;
    return levelById(this.curCasualId, { configOf: (number) => this.configOf(number), random, reportError });
  }

  async next(): Promise<void> {
    if (!this.isDone) await this.resetCurCasualIndex(this.curCasualIndex + 1);
  }

  @action async resetCurCasualIndex(index: number): Promise<void> {
    const { preferences, analytics } = this.services;
    const { name } = this.casualEventConfig;
    this.curCasualIndex = index;
    this.maxCasualIndex = Math.max(index, this.maxCasualIndex);
    await Promise.all([
      preferences.write(preferenceKeys.currentCasualGameIndex(name), index),
      preferences.write(preferenceKeys.casualGameMaxIndex(name), this.maxCasualIndex),
    ]);
    analytics.setBPlay(await gameOverCountTotal(preferences));
  }

  /**
   * Players begin with pictures alone, if remote configuration wants that, and so does who has played nothing yet. Who
   * has come further among all kinds of levels stays there.
   */
  private async chooseCatalogue(): Promise<string> {
    const { preferences, remoteConfig } = this.services;
    const { justJigsaw, jigsawVersion } = remoteConfig.read(BlockJigsawConfig);
    if (this.casualEventConfig.name === "local_v4") return "local_v4";
    if (!justJigsaw) return "local_v3";
    const [mixed, pictures] = await Promise.all([
      preferences.read(preferenceKeys.casualGameMaxIndex("local_v3")),
      preferences.read(preferenceKeys.casualGameMaxIndex("local_v4")),
    ]);
    if (mixed === 0 && pictures === 0 && jigsawVersion !== undefined) {
      await preferences.update(preferenceKeys.blockJigsawVersion, (version) => version ?? jigsawVersion);
    }
    return mixed === 0 || pictures > 0 ? "local_v4" : "local_v3";
  }

  @action private take(catalogue: CasualEventConfig, index: number, maxIndex: number): void {
    this.casualEventConfig = catalogue;
    this.curCasualIndex = index;
    this.maxCasualIndex = maxIndex;
  }

  private configOf(number: number): BJLevelConfigV1 {
    const isAsked = ({ id }: { readonly id: number }) => id === number;
    return parse(levelConfig, this.overrides.find(isAsked) ?? this.levels.find(isAsked) ?? this.levels[0]);
  }
}
