import type { ReportError } from "../base/report-error";
import type { CrashReporter } from "../device/cloud/cloud-services";
import { describeError, Log } from "./log";
import type { FileLog } from "./logger-file";

/** Reports the errors that the app has survived. */
export class CrashlyticsUtils {
  constructor(
    private readonly crashReporter: CrashReporter | undefined,
    private readonly loggerFile: FileLog,
  ) {}

  /** Never throws, and can be passed on as a plain function. */
  readonly recordError: ReportError = (error, reason) => {
    this.report(error, reason).catch(() => {
      // A report that can't be delivered is dropped: reporting that would fail, too.
    });
  };

  /** Reports uncaught errors from now on. */
  watch(page: Pick<Window, "addEventListener">): void {
    page.addEventListener("error", ({ error, message }) => {
      // A harmless warning: a size that changed during a frame is reported in the next one.
      if (!message.startsWith("ResizeObserver loop")) this.recordError(error ?? message);
    });
    page.addEventListener("unhandledrejection", ({ reason }) => this.recordError(reason));
  }

  private async report(error: unknown, reason?: string): Promise<void> {
    const message = `record error! reason:${reason ?? ""} ===> ${describeError(error)}`;
    Log.e(message);
    this.loggerFile.log(() => message);
    await this.crashReporter?.recordError(error instanceof Error ? error : new Error(String(error)), reason);
  }
}
