import { CdnConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import { deployment } from "../device/deployment";
import { type DownloadServices, RemoteZipFileHandler } from "./remote-zip-file-handler";

export interface Pack {
  readonly id: string;
  /** The size of its archive, in bytes. */
  readonly length: number;
}

/** The folders of a mode's packs on the content server and on the device. */
export interface PackPlace {
  readonly remote: string;
  readonly local: string;
}

export interface PackServices extends DownloadServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
}

/** The packs of one mode: stored ones, and downloads. */
export class PackStore {
  private readonly handlers = new Map<string, RemoteZipFileHandler>();

  constructor(
    private readonly place: PackPlace,
    private readonly services: PackServices,
  ) {}

  /** Returns a file of a pack, or `undefined` if the pack isn't on the device. */
  read(pack: Pack, path: string): Promise<Blob | undefined> {
    return this.services.files.read(`${this.folderOf(pack)}/${path}`);
  }

  /** Starts to download a pack, or joins the download in progress. */
  load(pack: Pack): RemoteZipFileHandler {
    let handler = this.handlers.get(pack.id);
    if (!handler) {
      const zip = { url: () => this.urlOf(pack), length: pack.length, dir: this.folderOf(pack) };
      handler = new RemoteZipFileHandler(zip, this.services);
      this.handlers.set(pack.id, handler);
    }
    void handler.start();
    return handler;
  }

  private folderOf({ id }: Pack): string {
    return `${this.place.local}/${id}`;
  }

  private urlOf({ id }: Pack): string {
    const [site = deployment.packs] = this.services.remoteConfig.read(CdnConfig).replace;
    return `${site}/${this.place.remote}%2F${id}.zip?alt=media`;
  }
}
