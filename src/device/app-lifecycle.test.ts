/*
 * Drives `AppLifecycle` with a plain event target as its document, and with frames that pass only
 * when the test lets them. Hiding the page must run waiting work without a frame, including work
 * that is added while hidden; showing it must bring the waiting back.
 */
import { expect, test } from "vitest";
import { holdFrames, passFrames } from "../../tests/support/frames";
import { later } from "../base/frames";
import { AppLifecycle } from "./app-lifecycle";

test("work that waits for a frame runs at once when the player leaves, as they may never come back", async () => {
  holdFrames();
  const page = Object.assign(new EventTarget(), { visibilityState: "visible" });
  const app = new AppLifecycle(page as unknown as Document);
  const show = (visibilityState: string) => {
    Object.assign(page, { visibilityState });
    page.dispatchEvent(new Event("visibilitychange"));
  };
  const done: string[] = [];
  const note = (name: string) => () => done.push(name);
  // Emptying `done` means that each call returns only what has run since the previous one.
  const see = async (frames: number) => {
    passFrames(frames);
    await new Promise((resolve) => setTimeout(resolve));
    return done.splice(0).join(" ");
  };

  // "third" is requested while "first" is running, so it queues up behind "second".
  later(() => {
    done.push("first");
    later(note("third"));
  });
  later(note("second"));
  show("hidden");
  expect([app.state, await see(0)]).toEqual(["paused", "first second third"]);
  later(note("fourth"));
  expect(await see(0)).toBe("fourth");
  show("visible");
  later(note("fifth"));
  expect([await see(0), await see(2)]).toEqual(["", "fifth"]);
});
