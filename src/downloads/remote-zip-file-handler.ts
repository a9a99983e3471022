import { action, observableRef } from "mobx";
import type { Clock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { download } from "./download";
import type { PackFiles } from "./pack-files";

type RemoteZipFileHandlerStatus = "none" | "downloading" | "downloadFailed" | "noInternet" | "finished";

export interface RemoteZipFileHandlerState {
  readonly status: RemoteZipFileHandlerStatus;
  /** In bytes, once data has arrived. */
  readonly downloadCount?: number;
  readonly downloadTotal?: number;
}

interface RemoteZip {
  /** Called for each try: the packs may have moved to another site. */
  readonly url: () => string;
  /** The expected size in bytes. An archive of any other size is refused. */
  readonly length: number;
  /** The folder for its files. */
  readonly dir: string;
}

export interface DownloadServices {
  readonly files: PackFiles;
  readonly isNetworkConnected: () => Promise<boolean>;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logUserAction">;
  readonly clock: Clock;
  readonly reportError: ReportError;
}

/** Downloads one archive and stores its files on the device. Its state is observable. */
export class RemoteZipFileHandler {
  @observableRef accessor state: RemoteZipFileHandlerState = { status: "none" };
  private run: Promise<void> | undefined;

  constructor(
    private readonly zip: RemoteZip,
    private readonly services: DownloadServices,
  ) {}

  /** Resolves when the download has finished or failed. Calls during a download wait for the same one. */
  start(): Promise<void> {
    this.run ??= this.load().finally(() => {
      this.run = undefined;
    });
    return this.run;
  }

  retry(): void {
    void this.start();
  }

  private async load(): Promise<void> {
    const { length, dir } = this.zip;
    const url = this.zip.url();
    const { files, isNetworkConnected, analytics, reportError } = this.services;
    this.publish({ status: "none" });
    if (!(await isNetworkConnected())) {
      this.publish({ status: "noInternet" });
      return;
    }
    this.publish({ status: "downloading" });
    analytics.logUserAction("bj_resource_download", url);
    let reason = "RemoteZipFileHandler handle remote zip";
    try {
      const archive = await download(url, length, this.services, (received) =>
        this.publish({ status: "downloading", downloadCount: received, downloadTotal: length }),
      );
      reason = "unzip error";
      await files.write(dir, archive);
      this.publish({ status: "finished" });
    } catch (error) {
      reportError(error, reason);
      this.publish({ status: "downloadFailed" });
    }
  }

  @action private publish(state: RemoteZipFileHandlerState): void {
    if (state.status !== this.state.status) Log.d(`${this.zip.dir} ${state.status}`, "RemoteZipFileHandler");
    this.state = state;
  }
}
