import { FirebaseCrashlytics, type StackFrame } from "@capacitor-firebase/crashlytics";
import type { CrashReporter } from "./cloud-services";
import type { Switchable } from "./consent-gated-service";

export class FirebaseCrashReporter implements CrashReporter, Switchable {
  async allow(isAllowed: boolean): Promise<void> {
    await FirebaseCrashlytics.setEnabled({ enabled: isAllowed });
    // The phone has stored reports up to now.
    if (!isAllowed) await FirebaseCrashlytics.deleteUnsentReports();
  }

  async recordError(error: Error, reason?: string): Promise<void> {
    const text = String(error);
    const stacktrace = framesOf(error.stack?.replace(text, ""));
    await FirebaseCrashlytics.recordException({
      message: [reason, withoutQuotes(text)].filter(Boolean).join(": "),
      // Without one, the service adds the stack of this call.
      ...(stacktrace.length > 0 && { stacktrace }),
    });
  }
}

/** Parse errors quote the text, which may be one of the player's secrets. */
const withoutQuotes = (text: string): string => text.replace(/".*"/s, '"…"');

/** "    at play (https://localhost/assets/game.js:1:2345)", or "play@capacitor://localhost/assets/game.js:1:2345". */
const frame = /^(?: *at )?(.*?)[ (@]*\w+:\/\/[^/]*\/(.+):(\d+)\)?$/;

/** Built files have a few long lines, so the column is sent as the line number. */
const framesOf = (stack = ""): StackFrame[] =>
  stack.split("\n").flatMap((line) => {
    const [, functionName, fileName, place] = frame.exec(line) ?? [];
    return fileName ? [{ functionName, fileName, lineNumber: Number(place) }] : [];
  });
