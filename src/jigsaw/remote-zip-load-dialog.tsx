import { when } from "mobx";
import { observer } from "mobx-react-lite";
import { useEffect } from "react";
import { Injector } from "../base/injector";
import type { RemoteZipFileHandler } from "../downloads/remote-zip-file-handler";
import { DialogUtils } from "../kit/dialog-utils";
import { LoadBackBtn, LoadFailed } from "../kit/load-failed";
import { LoadingBlocks } from "../kit/loading-blocks";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";

/** Blocks a game until its pictures are loaded. Returns false if the player has gone home instead. */
export async function showRemoteZipLoadDialog(handler: RemoteZipFileHandler): Promise<boolean> {
  const result = await DialogUtils.showFullScreenDialog<"pop">(
    (close) => <RemoteZipLoadDialog handler={handler} onFinish={() => close("pop")} />,
    "remote_zip_load",
    { barrierColor: 0xb3000000, mayPop: () => false },
  );
  const isThere = result === "pop";
  if (!isThere) Injector.provide(AnalyticsUtil).logUserAction("bj_resource_load_dialog_pop");
  return isThere;
}

/** Shows a download's progress, or what to do if it failed. */
export function RemoteZipLoadDialog({
  handler,
  onFinish,
}: {
  handler: RemoteZipFileHandler;
  onFinish: () => void;
}) {
  useEffect(() => when(() => handler.state.status === "finished", onFinish), [handler]);
  return (
    <div className="load-notice">
      <ZipState handler={handler} />
    </div>
  );
}

const ZipState = observer(({ handler }: { handler: RemoteZipFileHandler }) => {
  const { status, downloadCount = 0, downloadTotal = 0 } = handler.state;
  if (status === "finished") return null;
  if (status === "none" || status === "downloading") {
    return (
      <>
        <LoadingBlocks />
        <p>
          {S.loading}...
          {downloadTotal > 0 && <bdi>{Math.floor((100 * downloadCount) / downloadTotal)}%</bdi>}
        </p>
        {/* The player doesn't have to wait: the download continues without them. */}
        <div className="load-way-back">
          <LoadBackBtn />
        </div>
      </>
    );
  }
  return <LoadFailed onRetry={() => handler.retry()} />;
});
