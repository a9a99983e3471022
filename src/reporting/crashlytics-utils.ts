import type { ReportError } from "../base/report-error";
import type { CrashReporter } from "../device/cloud/cloud-services";
import { describeError, Log } from "./log";
import type { FileLog } from "./logger-file";

/** Takes the errors that the app survived. */
export class CrashlyticsUtils {
  constructor(
    private readonly crashReporter: CrashReporter | undefined,
    private readonly loggerFile: FileLog,
  ) {}

  /** Never throws, and can be handed on without its object. */
  readonly recordError: ReportError = (error, reason) => {
    this.report(error, reason).catch(() => {
      // A report that can't be delivered is dropped: one more about that would meet the same end.
    });
  };

  /** From now on, errors that nobody caught come here too. */
  watch(page: Pick<Window, "addEventListener">): void {
    page.addEventListener("error", ({ error, message }) => {
      // A remark of the browser's: what has changed its size in the middle of a frame is told in the next one.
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
