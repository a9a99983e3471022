/*
 * Runs the activity controller with its real resources, awards and achievement store on a
 * simulated phone: texts in memory, a clock wound by hand, and packs that can go missing or
 * offline. Tests open the app with stored progress, play or wind the clock, then check what is
 * shown or stored. The controller starts much of its storing and loading without awaiting it, so
 * tests rest briefly before they look at those results. Progress is stored as activity, level and
 * time in seconds, separated by slashes.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { failTest, preferencesOn } from "../../tests/support/preferences-on";
import { day } from "../base/clock";
import { TimerUtil } from "../base/timer-util";
import { AchievementStore } from "../daily/awards/achievement-store";
import { ActivityAwards } from "./activity-awards";
import { ActivityController } from "./activity-controller";
import { ActivityResources } from "./activity-resources";

/** One hour after the third slot has begun. */
const now = new Date(2023, 0, 15, 1).getTime();
const seconds = (time: number) => Math.trunc(time / 1000);

const levels = Array.from({ length: 4 }, (_, index) => ({
  type: "score",
  levelId: `${index}`,
  board: {},
  score: 9,
}));
/**
 * With groups beginning at levels 0 and 2, reaching level 2 finishes one group and level 4 both.
 * "41" is the guide, which doesn't take up a slot, so the third slot has "3" and the next one "4".
 */
const list = ["1", "41", "2", "3", "4"].map((id) => ({ id, groupIndices: [0, 2], levels }));

const config = (title: string) =>
  JSON.stringify({
    title,
    trans: {},
    stuffStates: [0, 1, 2].map((k) => ({ type: "image", path: `${k}.svg` })),
  });

interface Device {
  /** The text of each pack's config.json, by the pack's id. */
  files: Record<string, string>;
  isOnline: boolean;
}

/** Starts the app on a phone with these stored texts. */
async function open(
  stored: Record<string, string>,
  texts = new MemoryTexts(stored),
  clock = new ManualClock(now),
) {
  const device: Device = { files: {}, isOnline: true };
  const preferences = preferencesOn(texts, clock);
  const awards = new AchievementStore(preferences, clock, failTest);
  const reportError = vi.fn();
  const read = async ({ id }: { id: string }) => {
    const text = device.files[id];
    return text === undefined ? undefined : new Blob([text]);
  };
  // A download begins as failed, and `start` changes that only while the phone is online. Being
  // offline thus means a download that ends without a file, not one that throws.
  const load = vi.fn(({ id }: { id: string }) => {
    const download = {
      state: { status: "downloadFailed" },
      start: async () => {
        if (!device.isOnline) return;
        device.files[id] = config(`Plant ${id}`);
        download.state = { status: "finished" };
      },
    };
    return download;
  });
  // The pack's id differs from the activity's, so "p3" in a picture or title below shows that it
  // was looked up through the remote config.
  const packs = Object.fromEntries(list.map(({ id }) => [id, { id: `p${id}`, length: 1 }]));
  const resources = new ActivityResources({
    packs: { read, load: load as never },
    remoteConfig: { read: () => packs as never },
    reportError,
  });
  const controller = new ActivityController({
    resources,
    loadList: async () => list,
    preferences,
    awards: new ActivityAwards(awards, resources),
    analytics: { setBPlay: () => {} },
    clock,
    timers: new TimerUtil(clock, failTest),
    reportError: failTest,
  });
  await controller.afterFinishLevel();
  await rest();
  return { controller, texts, clock, device, load, awards, reportError };
}

/**
 * Waits in real time, which the manual clock doesn't affect, so that promises nobody awaits can
 * settle.
 */
const rest = () => new Promise((resolve) => setTimeout(resolve, 5));
/**
 * A game has been finished, and the version makes `chooseCursor` take the weekly calendar without
 * looking at the stored progress.
 */
const played = { game_over_count: "1", activity_version: "1" };

// The expected position is the activity and level index. The guide has four levels, so "41/4" is
// past its end and leads to the week's activity, while "41/2" resumes the guide.
test.each<[string, Record<string, string>, string | undefined]>([
  ["who hasn't finished a game", {}, undefined],
  ["who has just finished the first game", { game_over_count: "1" }, "41/0"],
  ["who is in the middle of the guide", { ...played, activity_level_index: "41/2/1" }, "41/2"],
  ["who has finished the guide", { ...played, activity_level_index: "41/4/1" }, "3/0"],
  ["who played last week's activity", { ...played, activity_level_index: `2/3/${seconds(now)}` }, "3/0"],
  [
    "who played it ten days ago",
    { ...played, activity_level_index: `3/3/${seconds(now - 10 * day)}` },
    "3/3",
  ],
  ["who played it a month ago", { ...played, activity_level_index: `3/3/${seconds(now - 31 * day)}` }, "3/0"],
])("the first level for a player %s", async (_, stored, position) => {
  const { controller } = await open(stored);
  expect(controller.activity && `${controller.activity.id}/${controller.levelIndex}`).toBe(position);
});

test("a won level is stored at once, but shown later, and counts once", async () => {
  const { controller, texts, awards } = await open({ ...played, activity_level_index: "3/1" });
  const end = controller.play();
  controller.win();
  // Does nothing: the stored level 2 is already ahead of level 1, which is still shown.
  controller.win();
  await rest();
  expect(texts.texts.get("activity_level_index")).toBe(`3/2/${seconds(now)}`);
  expect(texts.texts.get("activity_game_count")).toBe("1");
  // Reaching level 2 completes the first group, hence `i` is 1 and the plant has its second
  // picture. `o` is the zero-based slot, 2 for the third.
  expect(awards.awards).toEqual([{ id: "3", i: 1, d: seconds(now), r: "p3/1.svg", t: "Plant p3", o: 2 }]);
  expect([controller.levelIndex, controller.stuffPicture]).toEqual([1, "p3/0.svg"]);
  end();
  expect([controller.levelIndex, controller.stuffPicture]).toEqual([2, "p3/1.svg"]);

  controller.win();
  controller.nextLevel();
  controller.win();
  controller.nextLevel();
  controller.win();
  controller.nextLevel();
  expect([controller.isFinished, controller.levelIndex, controller.stuffPicture]).toEqual([
    true,
    4,
    "p3/2.svg",
  ]);
});

test("five seconds after the guide is finished, the week's activity replaces it for good", async () => {
  // Three of the guide's four levels are won, so one more win finishes it, and `nextLevel` starts
  // the five seconds.
  const { controller, clock, texts } = await open({ ...played, activity_level_index: "41/3/1" });
  controller.win();
  controller.nextLevel();
  clock.wind(4999);
  expect(controller.activity?.id).toBe("41");
  clock.wind(1);
  expect([controller.activity?.id, controller.levelIndex]).toEqual(["3", 0]);
  await rest();
  expect(texts.texts.get("activity_level_index")).toMatch(/^3\/0\//);
});

test("a new week starts another activity, but a running level can still be finished", async () => {
  const { controller, clock, texts, awards } = await open({ ...played, activity_level_index: "3/1" });
  expect(controller.remainTime).toBe("6d 23h");
  const end = controller.play();
  // The minute timer finds the week over, but `isPlaying` keeps it from switching.
  clock.wind(7 * day);
  expect([controller.activity?.id, controller.isOver]).toEqual(["3", true]);
  controller.win();
  await rest();
  // The award keeps the slot in which the activity began, 2, though the next one is already
  // running.
  expect(awards.awards).toMatchObject([{ id: "3", i: 1, o: 2 }]);
  end();
  expect([controller.activity?.id, controller.levelIndex, controller.isOver]).toEqual(["4", 0, false]);
  await rest();
  expect(texts.texts.get("activity_level_index")).toMatch(/^4\/0\//);
  expect(controller.title).toBe("Plant p4");
});

test("the guide doesn't end with the week, and shows the time left for the week's activity", async () => {
  const { controller, clock } = await open({ ...played, activity_level_index: "41/2/1" });
  clock.wind(7 * day);
  expect([controller.activity?.id, controller.levelIndex, controller.isOver]).toEqual(["41", 2, false]);
  // The guide takes its remaining time from the calendar, and a whole week later it is again one
  // hour into a slot.
  expect(controller.remainTime).toBe("6d 23h");
});

test("a clock that is a week ahead for a while loses no progress, in that week or this one", async () => {
  const { controller, clock, texts } = await open({ ...played, activity_level_index: "3/2" });
  const position = () => `${controller.activity?.id}/${controller.levelIndex}`;
  const jump = (weeks: number) => {
    clock.wind(weeks * 7 * day);
    // Ending a visit to the page checks the date again.
    controller.play()();
    return position();
  };
  expect(jump(1)).toBe("4/0");
  controller.win();
  controller.nextLevel();
  // The elements are evaluated in order: back to this week, where level 2 was left, then ahead
  // again, where one level has been won.
  expect([jump(-1), jump(1)]).toEqual(["3/2", "4/1"]);
  await rest();
  clock.wind(-7 * day);
  const { controller: later } = await open({}, texts, clock);
  expect([later.activity?.id, later.levelIndex]).toEqual(["3", 2]);
});

test("a clock that is a year ahead for a while loses no progress: the same activity starts over then", async () => {
  // Stored by an earlier version.
  const texts = new MemoryTexts({ ...played, activity_level_index: `3/2/${seconds(now)}` });
  const start = async (time: number) => {
    const { controller } = await open({}, texts, new ManualClock(time));
    const position = `${controller.activity?.id}/${controller.levelIndex}`;
    controller.win();
    await rest();
    return position;
  };
  // These are 52 weeks, a multiple of the four weekly activities, so "3" comes round again, but in
  // another slot.
  const nextYear = now + 364 * day;
  // Each start reads the position before it wins a level: next year goes from 0 to 1, while this
  // year's 2 is left alone.
  expect([await start(nextYear), await start(now), await start(nextYear)]).toEqual(["3/0", "3/2", "3/1"]);
});

test("a pack that fails to load can be loaded again; once it is on the device, no network is needed", async () => {
  const { controller, device, load } = await open({ ...played, activity_level_index: "3/2" });
  device.files = {};
  device.isOnline = false;
  await controller.onReloadActivityRes();
  expect([controller.title, controller.resources.failed?.state.status]).toEqual([
    undefined,
    "downloadFailed",
  ]);
  device.isOnline = true;
  await controller.onReloadActivityRes();
  expect([controller.title, controller.resources.failed]).toEqual(["Plant p3", undefined]);

  device.isOnline = false;
  // Forgets the earlier downloads, so the empty list below proves that this load didn't ask for
  // one.
  load.mockClear();
  await controller.onReloadActivityRes();
  expect([controller.title, load.mock.calls]).toEqual(["Plant p3", []]);
});

test("an award is earned without its pack, and gets its picture and title later, even weeks later", async () => {
  const { controller, clock, device, awards } = await open({ ...played, activity_level_index: "3/1" });
  device.files = {};
  device.isOnline = false;
  await controller.onReloadActivityRes();
  controller.win();
  await rest();
  const award = { id: "3", i: 1, d: seconds(now), o: 2 };
  expect(awards.awards).toEqual([{ ...award, r: null, t: null }]);

  device.isOnline = true;
  // The new week's activity loads its own pack. Once that works, `complete` goes through the
  // stored awards and fills the gaps in last week's.
  clock.wind(7 * day);
  await rest();
  expect(controller.activity?.id).toBe("4");
  expect(awards.awards).toEqual([{ ...award, r: "p3/1.svg", t: "Plant p3" }]);
});

test("a pack with a broken config file is loaded again", async () => {
  const { controller, device, reportError } = await open({ ...played, activity_level_index: "3/2" });
  // The text is cut off, so parsing fails. The error is reported once, and a new download replaces
  // the file.
  device.files.p3 = '{"title":';
  await controller.onReloadActivityRes();
  expect(reportError).toHaveBeenCalledOnce();
  expect(controller.title).toBe("Plant p3");
});
