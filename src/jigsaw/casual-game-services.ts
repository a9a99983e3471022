import { Injector } from "../base/injector";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { JsonWorker } from "../device/json-worker";
import { openPacks } from "../downloads/provide-packs";
import { appServices } from "../services/app-services";
import { BlockJigsawAssetManager } from "./block-jigsaw-asset-manager";
import { CasualReports } from "./casual-reports";
import { LevelCatalogue } from "./level-catalogue";
import { loadLevelText } from "./level-texts";
import { provideCasualLevels } from "./provide-casual-levels";

export type CasualServices = ReturnType<typeof casualServices>;

/** The services that jigsaw levels and their canvases use. Pages call this when they open. */
export function casualServices() {
  const services = appServices();
  const json = Injector.provideOnce(JsonWorker, () => new JsonWorker());
  const assets = Injector.provideOnce(
    BlockJigsawAssetManager,
    () =>
      new BlockJigsawAssetManager(
        openPacks({ remote: "block_jigsaw", local: "bj_asset" }, services),
        services.reportError,
      ),
  );
  const loadList = (name: string) => loadLevelText(name, json);
  return {
    ...services,
    levels: provideCasualLevels(),
    loadList,
    loadCatalogue: (name: string) => LevelCatalogue.load(name, { ...services, loadList }),
    reports: new CasualReports(services.analytics),
    tasks: provideTaskStore(),
    assets,
    loadPicture: (key: string) => assets.loadPicture(key),
  };
}
