import { expect, test, vi } from "vitest";
import { Injector } from "../../base/injector";
import { OpenedActivityGame } from "./opened-activity-game";
import type { LevelEvents } from "./played-level";

const phone = vi.hoisted(() => ({
  controller: {
    activity: { id: "3" },
    levelIndex: 0,
    levelState: { level: { type: "score" } },
    play: () => () => {
      phone.controller.levelIndex += 1;
    },
    afterFinishLevel: async () => {},
    win() {},
  },
  logLevelEnd: vi.fn(),
  events: undefined as LevelEvents | undefined,
}));

vi.mock("../provide-activity-controller", () => ({ provideActivityController: () => phone.controller }));
vi.mock("../../classic/game-services", () => ({
  gameServices: () => ({
    analytics: { logLevelStart() {}, logLevelEnd: phone.logLevelEnd },
    ads: { addBanner: () => () => {}, showInterstitial() {} },
    animations: { preCache() {} },
    clock: { after() {} },
  }),
}));
vi.mock("./classic-level", () => ({
  ClassicLevel: class {
    readonly score = 300;
    readonly step = 9;
    readonly playTime = 5000;
    readonly progress = 1;

    constructor(_saved: unknown, _services: unknown, events: LevelEvents) {
      phone.events = events;
    }

    async start() {}
    resume() {}
    pause() {}
    dispose() {}
  },
}));

test("the end of a level is logged once, with its own number, even if the player leaves before seeing it", async () => {
  vi.spyOn(Injector, "provideParams").mockReturnValue({ isInFront: true, isClosed: false });
  const leave = new OpenedActivityGame().play();
  await vi.waitFor(() => expect(phone.events).toBeDefined());
  phone.events?.didEnd(true);
  leave();
  phone.events?.onGameOver();
  const end = { duration: 5000, score: 300, step: 9, result: "gameover", success: true };
  expect(phone.logLevelEnd.mock.calls).toEqual([["activity_3", 1, end]]);
});
