import { expect, test, vi } from "vitest";
import { CrashlyticsUtils } from "./crashlytics-utils";

test("errors that nobody caught are reported, but no remarks of the browser's", () => {
  const page = new EventTarget() as Window;
  const recordError = vi.fn(async () => {});
  new CrashlyticsUtils({ recordError }, { log() {} }).watch(page);
  const lost = new Error("lost");
  const tell = (name: string, details: object) => page.dispatchEvent(Object.assign(new Event(name), details));
  tell("error", { message: "Uncaught Error: lost", error: lost });
  tell("error", { message: "Script error.", error: null });
  tell("error", { message: "ResizeObserver loop completed with undelivered notifications." });
  tell("unhandledrejection", { reason: lost });
  const reported = [lost, new Error("Script error."), lost];
  expect(recordError.mock.calls).toEqual(reported.map((error) => [error, undefined]));
});
