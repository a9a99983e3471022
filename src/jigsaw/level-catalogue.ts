import { array, looseObject, parse } from "valibot";
import { whole } from "../base/number-schemas";
import type { Random } from "../base/random";
import type { ReportError } from "../base/report-error";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { type CasualEventConfig, casualEventConfig } from "./rules/casual-event-config";
import type { CasualGameData } from "./rules/casual-game-data";
import { levelById } from "./rules/casual-levels";
import { levelConfig } from "./rules/level-config";

interface CatalogueServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read">;
  /** Loads one of the packaged lists by its name. */
  readonly loadList: (name: string) => Promise<unknown>;
  readonly random: Random;
  readonly reportError: ReportError;
}

/** The rest of a level is only parsed when it is played. */
const levelList = array(looseObject({ id: whole }));

/** The jigsaw levels in the order in which they are played. */
export class LevelCatalogue {
  private constructor(
    readonly config: CasualEventConfig,
    /** The lists in which a level's number is looked up, in this order. */
    private readonly lists: readonly (readonly { readonly id: number }[])[],
    private readonly services: CatalogueServices,
  ) {}

  static async load(name: string, services: CatalogueServices): Promise<LevelCatalogue> {
    const { preferences, loadList } = services;
    const version = await preferences.read(preferenceKeys.blockJigsawVersion);
    const names = version === 2 ? ["override_block_jigsaw_configs"] : [];
    const [config, ...lists] = await Promise.all([name, ...names, "block_jigsaw_configs"].map(loadList));
    return new LevelCatalogue(
      parse(casualEventConfig, config),
      lists.map((list) => parse(levelList, list)),
      services,
    );
  }

  /** Returns a new level. After the last one, the first comes again. */
  build(index: number): CasualGameData {
    const { candidates } = this.config;
    return this.buildById(candidates[index] ?? (candidates[0] as string));
  }

  buildById(id: string): CasualGameData {
    return levelById(id, { ...this.services, configOf: (number) => this.configOf(number) });
  }

  private configOf(number: number) {
    for (const list of this.lists) {
      const level = list.find(({ id }) => id === number);
      if (level) return parse(levelConfig, level);
    }
    return parse(levelConfig, this.lists.at(-1)?.[0]);
  }
}
