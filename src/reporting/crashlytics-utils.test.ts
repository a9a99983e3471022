/*
 * Drives the reporter with a bare EventTarget in place of the window, and checks which events
 * reach the crash reporter and in what form.
 */
import { expect, test, vi } from "vitest";
import { CrashlyticsUtils } from "./crashlytics-utils";

test("uncaught errors are reported, but not the browser's own warnings", () => {
  const page = new EventTarget() as Window;
  const recordError = vi.fn(async () => {});
  new CrashlyticsUtils({ recordError }, { log() {} }).watch(page);
  const lost = new Error("lost");
  const tell = (name: string, details: object) => page.dispatchEvent(Object.assign(new Event(name), details));
  tell("error", { message: "Uncaught Error: lost", error: lost });
  tell("error", { message: "Script error.", error: null });
  tell("error", { message: "ResizeObserver loop completed with undelivered notifications." });
  tell("unhandledrejection", { reason: lost });
  // A null error falls back to the event's message, wrapped in a new Error. The second argument is
  // undefined, as watch passes no reason.
  const reported = [lost, new Error("Script error."), lost];
  expect(recordError.mock.calls).toEqual(reported.map((error) => [error, undefined]));
});
