/*
 * Gathers the log files, the device, the app's version and the account's id, and hands them to
 * `ShareUtil` as one message. Without files it ends with a toast, before any app or device
 * information is read.
 */
import { UserStore } from "../backend/user-store";
import { Injector } from "../base/injector";
import { withTimeout } from "../base/with-timeout";
import { feedbackSubject } from "../daily/rating/feedback-mail";
import { readAppInfo } from "../device/app-info";
import { DevicesUtils } from "../device/devices-utils";
import { ShareUtil } from "../device/share-util";
import { showCommonToast } from "../kit/toast";
import { LoggerFile } from "../reporting/logger-file";

/** Shares the log files with another app, along with a line that identifies the device. */
export async function shareLog(): Promise<void> {
  // Without storage there are none.
  const read = Injector.provide(LoggerFile)
    .read()
    .catch(() => undefined);
  const files = await withTimeout(read);
  // A failed read has become undefined by now, and is treated like an empty collection.
  if (!files?.size) {
    showCommonToast("There is no log to share");
    return;
  }
  const app = await readAppInfo();
  const device = await DevicesUtils.getDeviceInfoForFeedback();
  // Without a user the line still has its last part, and ends in "- null".
  const account = Injector.find(UserStore)?.userInfo?.uid ?? null;
  const text = `${device} - v${app.version}-${app.build} - ${account} \r\n`;
  await ShareUtil.shareTexts(files, feedbackSubject(app), text);
}
