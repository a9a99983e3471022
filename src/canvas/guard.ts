import type { ReportError } from "../base/report-error";

/** An error only costs the frame or the touch in which it happened. The game continues with the next one. */
export function guard(reportError: ReportError, reason: string, act: () => void): void {
  try {
    act();
  } catch (error) {
    reportError(error, reason);
  }
}
