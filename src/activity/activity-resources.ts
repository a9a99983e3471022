import { action, observable, observableRef } from "mobx";
import { parse } from "valibot";
import type { ReportError } from "../base/report-error";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { Pack, PackStore } from "../downloads/pack-store";
import type { RemoteZipFileHandler } from "../downloads/remote-zip-file-handler";
import { Log } from "../reporting/log";
import { language } from "../texts/language";
import {
  ActivityResConfig,
  type ActivityResourceConfig,
  activityResourceConfig,
  getStuffItem,
  getTitleLocale,
} from "./rules/activity-resource-config";

interface ResourceServices {
  readonly packs: Pick<PackStore, "read" | "load">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly reportError: ReportError;
}

/** The running activity's pack: its title, and pictures of its plant at every stage. */
export class ActivityResources {
  /** `undefined` until the pack is on the device. */
  @observableRef accessor config: ActivityResourceConfig | undefined;
  @observable accessor isLoading = false;
  /** A failed download, which the player can start again. */
  @observableRef accessor failed: RemoteZipFileHandler | undefined;
  private pack: Pack | undefined;

  constructor(private readonly services: ResourceServices) {}

  async load(activityId: string): Promise<void> {
    const pack = this.packOf(activityId);
    this.pack = pack;
    this.show({ isLoading: pack !== undefined });
    Log.d(`load remote resource ${activityId}`, "Activity");
    if (!pack) {
      this.services.reportError(new Error(`Activity ${activityId} has no pack`), "activity resources");
      return;
    }
    const found = await this.find(pack, activityId);
    // Another activity may have begun meanwhile.
    if (this.pack === pack) this.show(found);
  }

  /** In the player's language. */
  get title(): string | undefined {
    return this.config && getTitleLocale(this.config, language.locale);
  }

  /** The path of the plant's picture in the folder of all packs. */
  pictureAfter(finishedGroups: number): string | undefined {
    return this.config && this.pack && pictureIn(this.pack, this.config, finishedGroups);
  }

  /** The picture and title of any activity's award, or `undefined` if its pack can't be loaded. */
  async awardLook(activityId: string, finishedGroups: number): Promise<{ r: string; t: string } | undefined> {
    const pack = this.packOf(activityId);
    const { config } = pack ? await this.find(pack, activityId) : {};
    const r = pack && config && pictureIn(pack, config, finishedGroups);
    return r ? { r, t: getTitleLocale(config, language.locale) } : undefined;
  }

  private packOf(activityId: string): Pack | undefined {
    return this.services.remoteConfig.read(ActivityResConfig)[activityId];
  }

  /** Downloads the pack if it isn't on the device or can't be read. */
  private async find(pack: Pack, activityId: string): Promise<Pick<ActivityResources, "config" | "failed">> {
    const config = await this.readConfig(pack, activityId);
    if (config) return { config, failed: undefined };
    const download = this.services.packs.load(pack);
    await download.start();
    if (download.state.status !== "finished") return { config, failed: download };
    return { config: await this.readConfig(pack, activityId), failed: undefined };
  }

  private async readConfig(pack: Pack, activityId: string): Promise<ActivityResourceConfig | undefined> {
    const { packs, reportError } = this.services;
    try {
      const file = await packs.read(pack, "config.json");
      return file && parse(activityResourceConfig, JSON.parse(await file.text()));
    } catch (error) {
      reportError(error, `loadActivityResource error ${activityId}`);
      return undefined;
    }
  }

  @action private show({ config, failed, isLoading = false }: Partial<ActivityResources>): void {
    this.config = config;
    this.failed = failed;
    this.isLoading = isLoading;
  }
}

function pictureIn({ id }: Pack, config: ActivityResourceConfig, finishedGroups: number): string | undefined {
  const item = getStuffItem(config, finishedGroups);
  return item?.type === "image" ? `${id}/${item.path}` : undefined;
}
