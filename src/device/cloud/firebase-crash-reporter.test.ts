/*
 * Checks what the crash reporter hands to Crashlytics, whose plugin is replaced by mocks. The
 * mocks are shared by all tests here and keep their calls, so most checks look at the last call
 * only.
 */
import { FirebaseCrashlytics } from "@capacitor-firebase/crashlytics";
import { expect, test, vi } from "vitest";
import { FirebaseCrashReporter } from "./firebase-crash-reporter";

vi.mock("@capacitor-firebase/crashlytics", () => ({
  FirebaseCrashlytics: { recordException: vi.fn(), setEnabled: vi.fn(), deleteUnsentReports: vi.fn() },
}));

/**
 * Replaces the engine's own stack, so that traces in the formats of both phones can be tested on
 * any machine.
 */
const errorWith = (message: string, stack: string) => Object.assign(new TypeError(message), { stack });

test.each([
  {
    phone: "Android",
    stack: `TypeError: a is not a function
    at b.update (https://localhost/assets/game-a1.js:1:2345)
    at async https://localhost/assets/index-b2.js:3:45
    at Array.map (<anonymous>)`,
    names: ["b.update", "async"],
  },
  {
    phone: "iOS",
    stack: `update@capacitor://localhost/assets/game-a1.js:1:2345
@capacitor://localhost/assets/index-b2.js:3:45
map@[native code]`,
    names: ["update", ""],
  },
])("an error is reported with its stack trace on $phone", async ({ stack, names }) => {
  await new FirebaseCrashReporter().recordError(errorWith("a is not a function", stack), "PuzzleGame update");
  expect(FirebaseCrashlytics.recordException).toHaveBeenLastCalledWith({
    message: "PuzzleGame update: TypeError: a is not a function",
    stacktrace: [
      { functionName: names[0], fileName: "assets/game-a1.js:1", lineNumber: 2345 },
      { functionName: names[1], fileName: "assets/index-b2.js:3", lineNumber: 45 },
    ],
  });
});

test("a report doesn't quote texts that the game couldn't parse", async () => {
  // The text is cut from the first quotation mark to the last, so the quotation marks inside the
  // JSON don't end the cut early. The empty stack gives no frames, hence no `stacktrace`, and
  // without a reason the message has no prefix.
  await new FirebaseCrashReporter().recordError(
    errorWith(`Unexpected token 's', "{"token":secret" is not valid JSON`, ""),
  );
  expect(FirebaseCrashlytics.recordException).toHaveBeenLastCalledWith({
    message: `TypeError: Unexpected token 's', "…" is not valid JSON`,
  });
});

test("refusing consent also deletes reports that the phone has stored", async () => {
  const reporter = new FirebaseCrashReporter();
  await reporter.allow(true);
  // Holds only while no earlier test refuses consent, as the mock's calls aren't cleared in
  // between.
  expect(FirebaseCrashlytics.deleteUnsentReports).not.toHaveBeenCalled();
  await reporter.allow(false);
  expect(FirebaseCrashlytics.setEnabled).toHaveBeenLastCalledWith({ enabled: false });
  expect(FirebaseCrashlytics.deleteUnsentReports).toHaveBeenCalledOnce();
});
