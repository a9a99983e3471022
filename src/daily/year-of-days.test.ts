/*
 * Plays a simulated year against the real task, sign-in and chest stores, with a wound clock and
 * payments noted in a list. `open` builds the three stores over shared texts, so what one run has
 * saved is there for the next. `visit` plays and claims more than is allowed, and the test then
 * checks that each visited day has paid exactly its due.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { seededRandom } from "../base/random";
import { DailyRewardStore } from "./chests/daily-reward-store";
import { SignInStore } from "./sign-in/sign-in-store";
import { isAllComplete } from "./tasks/daily-task";
import { isWaiting } from "./tasks/task";
import { TaskStore } from "./tasks/task-store";
import { segments } from "./tasks/wheel-segments";

afterEach(() => vi.unstubAllEnvs());

/** Starts the app on a phone with these stored texts. `paid` is called for every payment. */
async function open(texts: MemoryTexts, clock: ManualClock, paid: (source: string, coins: number) => void) {
  // One object serves all three stores. The random numbers are seeded with the clock's time, so a
  // run of the test can be repeated exactly.
  const services = {
    preferences: preferencesOn(texts, clock),
    localStorage: { read: async () => [] as never },
    coins: {
      ready: Promise.resolve(),
      // The store passes the amount first, while `paid` takes the source first.
      rewarded: async (coins: number, source: string) => paid(source, coins),
    },
    props: { ready: Promise.resolve(), rewarded: async () => {} },
    analytics: { logEvent: () => {}, logEventEx: () => {} },
    clock,
    random: seededRandom(clock.now()),
    remind: () => {},
  };
  const tasks = new TaskStore(services);
  const signIn = new SignInStore(services);
  const chests = new DailyRewardStore(services);
  // Until its stored tasks are loaded, `TaskStore` refuses to refresh and to pay the grand reward,
  // so no visit may start earlier.
  await Promise.all([tasks.ready, signIn.ready, chests.ready]);
  return { tasks, signIn, chests };
}

type Run = Awaited<ReturnType<typeof open>>;

/** Plays enough to finish every task, and claims every reward, more often than allowed. */
async function visit({ tasks, signIn, chests }: Run, now: number): Promise<void> {
  tasks.refresh();
  signIn.signIn(false);
  signIn.signIn(true);

  // On a second visit of the same day the tasks are already complete, and only the claims are
  // tried again.
  if (!isAllComplete(tasks.dailyTask)) {
    tasks.updateScoreTask(5000);
    for (let round = 0; round < 5; round++) tasks.updateRoundTask();
    tasks.updateChallengeTask(now);
    for (const task of tasks.dailyTask.taskList) {
      if (task.taskType !== "wipe") continue;
      // A task without `totalWipe` needs a combo, so its moves wipe a single line; the combo of 2
      // is passed in both cases.
      for (let move = 0; move < task.totalCount; move++) tasks.updateWipeTask(2, task.totalWipe ?? 1);
    }
  }
  // The segment with 10 coins, chosen for every task so that the expected payments are all alike.
  const coins = segments[2]?.reward;
  for (const task of tasks.dailyTask.taskList.filter(isWaiting)) {
    // `setReward` puts a new object into the list, and claims look tasks up by identity, so
    // `drawn` has to be claimed and not `task`. The first claim replaces `drawn` too, which is why
    // the second one pays nothing.
    const drawn = coins && tasks.setReward(task, coins);
    if (drawn) for (const _ of [1, 2]) tasks.claimTaskReward(drawn);
  }
  tasks.claimGrandReward();
  tasks.claimGrandReward();

  await chests.isAutoShowDialog();
  for (const chest of [0, 1, 2]) {
    chests.claimReward(chest);
    // The third chest stays unopened, for the restart that ends each day.
    if (chest < 2) chests.openReward();
  }
}

test("each day of a year pays once, despite summer time and days without a visit", async () => {
  // Has to come before the first local date is made. In this zone one day of the year lasts 23
  // hours and another 25.
  vi.stubEnv("TZ", "Europe/Berlin");
  const random = seededRandom(3);
  const texts = new MemoryTexts();
  const clock = new ManualClock(new Date(2026, 0, 1, 8).getTime());
  let paid: [source: string, coins: number][] = [];
  // Looks up `paid` at each call, so stores that stay open across days write to the list of the
  // current day.
  const note = (source: string, coins: number) => paid.push([source, coins]);
  let run = await open(texts, clock, note);
  let streak = 0;

  for (let day = 1; day <= 365; day++) {
    if (random() < 0.15) {
      streak = 0;
      continue;
    }
    streak += 1;
    paid = [];
    // Some visits are in the first and the last minutes of the day.
    const hours = [random() < 0.3 ? 0 : 12 * random(), random() < 0.3 ? 23.99 : 12 + 11 * random()];
    for (const hour of hours) {
      // Built from calendar fields, so the visit stays within its day when the clocks change. Day
      // 40 of January becomes 9 February, and 23.99 hours become 23:59.
      clock.wind(new Date(2026, 0, day, 0, 60 * hour).getTime() - clock.now());
      // Otherwise the page of an earlier visit is still open.
      if (random() < 0.4) run = await open(texts, clock, note);
      await visit(run, clock.now());
    }
    // The third chest was drawn, but the app was killed before it opened.
    run = await open(texts, clock, note);

    const from = (source: string) =>
      paid.filter((payment) => payment[0] === source).map(([, coins]) => coins);
    // The date stands on both sides only so that a failed comparison shows the day.
    const date = new Date(clock.now()).toDateString();
    // The third day in a row pays 30 coins, and from the fifth on each day pays 100. A skipped day
    // starts again at 10.
    expect([date, from("sign_in")]).toEqual([date, [[10, 20, 30, 40, 100][Math.min(streak, 5) - 1]]]);
    expect([date, from("lucky_wheel")]).toEqual([date, Array(10).fill(10)]);
    expect([date, from("grand_reward")]).toEqual([date, [500]]);
    expect([date, from("daily_reward").length]).toEqual([date, 3]);
  }
});
