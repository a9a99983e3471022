/*
 * Checks how the TaskStore counts progress, pays prizes and passes from one day to the next. Each
 * test starts a store on memory-backed preferences and a clock set to noon, waits for it to load,
 * then reports progress and winds the clock past midnight. The recurring question is when an old
 * list may give way: a held day or an unclaimed prize keeps it, while `refresh(true)` replaces it
 * anyway.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { hour } from "../../base/clock";
import { seededRandom } from "../../base/random";
import { rewardOf } from "../../economy/level-reward";
import { getTaskItemCategory, isWaiting } from "./task";
import { grandReward, TaskStore } from "./task-store";

/**
 * Months count from 0, so this is noon on 5 May 2026, local time. Winding 13 hours leads to 1:00
 * on 6 May.
 */
const noon = new Date(2026, 4, 5, 12).getTime();

/**
 * `texts` are the stored preferences, and `calendar` is what the local storage returns for every
 * read.
 */
function start(texts: Record<string, string> = {}, calendar: readonly unknown[] = []) {
  const clock = new ManualClock(noon);
  const logged: string[] = [];
  const services = {
    preferences: preferencesOn(new MemoryTexts(texts), clock),
    localStorage: { read: async () => calendar as never },
    coins: { ready: Promise.resolve(), rewarded: vi.fn(async () => {}) },
    props: { ready: Promise.resolve(), rewarded: vi.fn(async () => {}) },
    analytics: {
      logEvent: (name: string) => void logged.push(name),
      // Keeps the category instead of the event's name, so `logged` mixes names of plain events
      // with categories of the others.
      logEventEx: (_: string, { itemCategory = "" } = {}) => void logged.push(itemCategory),
    },
    clock,
    random: seededRandom(1),
  };
  return { ...services, logged, tasks: new TaskStore(services) };
}

const waiting = ({ dailyTask }: TaskStore) => dailyTask.taskList.filter(isWaiting).map(getTaskItemCategory);

test("progress made before the tasks have loaded counts, and each finished task is logged once", async () => {
  const { tasks, logged } = start();
  tasks.updateScoreTask(900);
  await tasks.ready;
  // 900 and 200 make 1100, which completes the task for 1000 points. The next 200 must not log it
  // a second time.
  tasks.updateScoreTask(200);
  tasks.updateScoreTask(200);
  tasks.updateRoundTask();
  expect(waiting(tasks)).toEqual(["score_1000", "round_1"]);
  expect(tasks.taskDoneCount).toBe(2);
  expect(logged).toEqual(["score_1000", "round_1"]);
});

test("the wheel's last turn of the day is logged when its prize is claimed", async () => {
  const taskList = [1000, 3000].map((score) => ({ taskType: "score", score, progress: 1 }));
  const { tasks, logged } = start({
    task_cur_daily_time: `${noon}`,
    task_cur_daily_task: JSON.stringify({ taskList }),
  });
  await tasks.ready;
  // After the first claim the task for 3000 points still waits, so nothing is logged. The second
  // claim leaves none waiting.
  for (const events of [[], ["lucky_wheel_done"]]) {
    const task = tasks.dailyTask.taskList.find(isWaiting);
    const drawn = task && tasks.setReward(task, rewardOf({ coin: 20 }));
    if (drawn) tasks.claimTaskReward(drawn);
    expect(logged).toEqual(events);
  }
});

test("a challenge counts for its own day, even if it is won after midnight", async () => {
  const { tasks, clock } = start();
  await tasks.ready;
  // The list belongs to 5 May, so a challenge of 4 May doesn't count.
  tasks.updateChallengeTask(noon - 24 * hour);
  expect(waiting(tasks)).toEqual([]);
  clock.wind(13 * hour);
  // It is 1:00 on 6 May, but both the challenge and the list still belong to 5 May.
  tasks.updateChallengeTask(noon);
  expect(waiting(tasks)).toEqual(["daily_challenge"]);
  // Begins 6 May even though the challenge's prize is unclaimed.
  tasks.refresh(true);
  tasks.updateScoreTask(900);
  clock.wind(24 * hour);
  // It is now 7 May. The 900 points finished nothing, so the old list may go: the score is back at
  // 0, and the challenge counts for the new list.
  tasks.updateChallengeTask(clock.now());
  expect([waiting(tasks), tasks.dailyTask.addScore]).toEqual([["daily_challenge"], 0]);
});

test("a prize that is on the screen at midnight is paid, and the new day begins after it", async () => {
  const { tasks, clock, coins } = start();
  await tasks.ready;
  tasks.updateScoreTask(1000);
  const [task] = tasks.dailyTask.taskList;
  const reward = rewardOf({ coin: 20 });
  const drawn = task && tasks.setReward(task, reward);
  // Taken before midnight, as the wheel does for the length of a turn. The refresh below then
  // can't replace the list that the drawn prize belongs to.
  const release = tasks.holdDay();
  clock.wind(13 * hour);
  tasks.refresh();
  // 20 coins paid 2 times make 40. The same drawn task can't be claimed again, so the coins are
  // credited once.
  expect(drawn && tasks.claimTaskReward(drawn, 2)?.coin).toBe(40);
  expect(drawn && tasks.claimTaskReward(drawn, 2)).toBeUndefined();
  expect(coins.rewarded).toHaveBeenCalledExactlyOnceWith(40, "lucky_wheel");
  // The new day begins with the release, without another refresh: the score falls from 1000 to 0.
  release();
  expect(tasks.dailyTask.addScore).toBe(0);
});

test("a list with unclaimed prizes stays after midnight until they are claimed or the player returns", async () => {
  const { tasks, clock, coins } = start({
    task_cur_daily_time: `${noon}`,
    task_cur_daily_task: JSON.stringify({ taskList: [{ taskType: "score", score: 1000 }] }),
  });
  await tasks.ready;
  tasks.updateScoreTask(1000);
  clock.wind(13 * hour);
  // Won on 6 May while the list of 5 May is still open, so it doesn't show up there yet.
  tasks.updateChallengeTask(clock.now());
  expect(waiting(tasks)).toEqual(["score_1000"]);
  const [task] = tasks.dailyTask.taskList;
  const drawn = task && tasks.setReward(task, grandReward);
  if (drawn) tasks.claimTaskReward(drawn);
  // The wheel's prize is claimed but the grand reward isn't, so the list survives this refresh.
  // The two payments of coins are the wheel's prize and the grand reward.
  tasks.refresh();
  expect([tasks.claimGrandReward(), coins.rewarded.mock.calls.length]).toEqual([true, 2]);
  tasks.refresh();
  // It was won today.
  expect([waiting(tasks), tasks.claimedGrandReward]).toEqual([["daily_challenge"], false]);

  clock.wind(24 * hour);
  // On 7 May a plain refresh still keeps the unclaimed challenge of 6 May. Only the call with
  // `true` gives it up.
  tasks.refresh();
  expect(waiting(tasks)).toEqual(["daily_challenge"]);
  tasks.refresh(true);
  expect(waiting(tasks)).toEqual([]);
});

test("a challenge won while yesterday's list was still open counts today, even after a restart", async () => {
  const owed = { taskType: "score", score: 1000, progress: 1 };
  const yesterday = {
    task_cur_daily_time: `${noon - 24 * hour}`,
    task_cur_daily_task: JSON.stringify({ taskList: [owed] }),
  };
  // Loading on 5 May drops the prize owed from 4 May. The calendar's entry for 5 May is what marks
  // the new list's challenge as won.
  const { tasks } = start(yesterday, [{ date: "2026-05-05", list: ["daily_challenge"] }]);
  await tasks.ready;
  expect(waiting(tasks)).toEqual(["daily_challenge"]);
});

test.each<Record<string, string>>([{}, { task_cur_daily_task: "{}" }])(
  "a day whose tasks are lost still knows whether the grand reward was claimed: %j",
  async (stored) => {
    // The stored time is 11:00 on the same day. So the ten tasks are made anew, but the claim
    // isn't reset, and the grand reward can't be earned twice.
    const { tasks } = start({
      ...stored,
      task_cur_daily_time: `${noon - hour}`,
      claim_daily_grand_reward: "true",
    });
    await tasks.ready;
    expect([tasks.dailyTask.taskList.length, tasks.claimedGrandReward]).toEqual([10, true]);
  },
);
