import { observableRef, runInAction } from "mobx";
import { turn } from "../base/frames";
import type { ReportError } from "../base/report-error";
import { showLoadFailedDialog } from "../kit/load-failed";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import type { BlockJigsawAssetManager } from "./block-jigsaw-asset-manager";
import type { CasualLevelStore } from "./casual-level-store";
import type { LevelCatalogue } from "./level-catalogue";
import { showRemoteZipLoadDialog } from "./remote-zip-load-dialog";
import type { CasualGameData } from "./rules/casual-game-data";

interface SourceServices {
  readonly levels: Pick<CasualLevelStore, "catalogue">;
  readonly loadCatalogue: (name: string) => Promise<LevelCatalogue>;
  readonly assets: Pick<BlockJigsawAssetManager, "checkBjAsset">;
  readonly reportError: ReportError;
}

type FindLevel = (catalogue: LevelCatalogue) => CasualGameData;

/** Loads jigsaw levels for an open page, with their pictures. */
export class LevelSource {
  /** `undefined` until the list of levels has loaded. */
  @observableRef accessor catalogue: LevelCatalogue | undefined;

  constructor(
    private readonly page: Pick<LifecycleStore, "isClosed">,
    private readonly services: SourceServices,
  ) {}

  /** `undefined` if the player has left the page: their level stays saved, or is already open on another page. */
  async load(find: FindLevel): Promise<CasualGameData | undefined> {
    const level = await this.fetch(find);
    return this.page.isClosed ? undefined : level;
  }

  private async fetch(find: FindLevel): Promise<CasualGameData | undefined> {
    const { page } = this;
    const { levels, loadCatalogue, assets, reportError } = this.services;
    try {
      const catalogue = this.catalogue ?? (await loadCatalogue(levels.catalogue));
      runInAction(() => {
        this.catalogue = catalogue;
      });
      const level = find(catalogue);
      if (!level.bjAssetKey) return level;
      await turn();
      const download = await assets.checkBjAsset(level.bjAssetKey);
      const isThere = !download || (!page.isClosed && (await showRemoteZipLoadDialog(download)));
      return isThere ? level : undefined;
    } catch (error) {
      reportError(error, "jigsaw level load error");
      return !page.isClosed && (await showLoadFailedDialog()) ? this.fetch(find) : undefined;
    }
  }
}
