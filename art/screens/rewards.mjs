/*
 * Builds stored states for tasks, sign-in and chests, and plays each up to its reward. The states
 * fresh, done and paid extend one another, and the task builders spread them into the lists that
 * tasks and allDone store. Entries then spread these bases and put their own play after them,
 * which replaces an inherited one.
 */
import { now } from "../saved-states.mjs";

const fresh = { progress: 0, reward: null, isOpened: false };
const done = { ...fresh, progress: 1 };
const paid = { ...done, isOpened: true };
const list = (...tasks) => ({
  task_cur_daily_time: now,
  task_daily_show_reward_prop: false,
  task_first_click_claim: false,
  task_cur_daily_task: { taskList: tasks, addScore: 1800, addRound: 1 },
});

const score = (score, state) => ({ taskType: "score", score, ...state });
/**
 * The state is spread last, so its fields are added to the task's own: round(3, { ...fresh,
 * progress: 1 / 3 }) has round 3, progress 1/3, no reward and isOpened false. The progress isn't
 * calculated from the target, so both must be changed together.
 */
const round = (round, state) => ({ taskType: "round", round, ...state });
const tasks = {
  path: "/task",
  texts: list(
    score(1000, done),
    score(3000, { ...fresh, progress: 0.6 }),
    round(3, { ...fresh, progress: 1 / 3 }),
    { taskType: "challenge", ...fresh },
    { taskType: "wipe", count: 2, totalCount: 5, totalWipe: 3, ...fresh, progress: 0.4 },
    { taskType: "wipe", count: 0, totalCount: 5, totalWipe: null, ...fresh },
    round(1, paid),
  ),
};
const allDone = {
  path: "/task",
  texts: list(score(1000, paid), round(1, paid), { taskType: "challenge", ...paid }),
};

/** The last sign-in was yesterday, so there is a reward today. */
const signedInYesterday = { signin_last_time: now - 24 * 60 * 60_000, signin_continues_days: 2 };
const signIn = { path: "/", texts: signedInYesterday, play: (phone) => phone.see(".sign-in") };
const chests = {
  path: "/",
  cache: { remote_config_local_cache: { home_ui_config: JSON.stringify({ dailyGift: true }) } },
  play: (phone) => phone.see(".chests"),
};

export const rewards = {
  tasks: { ...tasks, play: (phone) => phone.see(".task-list") },
  "task-prize": {
    ...tasks,
    // The wheel stops at a small prize, and a video has loaded: otherwise the question to multiply it doesn't appear.
    chance: 0.4,
    async play(phone) {
      await phone.wait(3000);
      // The first row is score(1000, done), which is complete but not opened yet. Another task at
      // the head of the list would change what this button does.
      await phone.press(".task-list li:first-child button");
      await phone.see(".task-prize");
    },
  },
  "grand-reward-shown": {
    texts: { ...tasks.texts, task_daily_show_reward_prop: true },
    // This entry has no path of its own, so it taps the task spot of the phone's layout instead of
    // starting at "/task".
    async play(phone) {
      await phone.tap(phone.layout.task);
      await phone.see(".grand-reward-show");
    },
  },
  "grand-reward": {
    ...allDone,
    // Needs allDone: each of its tasks is complete and already opened, which leaves only the grand
    // reward to claim.
    async play(phone) {
      await phone.press(".grand-reward button", 0);
      // Wait until the items have come out of the box.
      await phone.see(".grand-reward-show", 2300);
    },
  },
  "sign-in": signIn,
  "sign-in-claimed": {
    ...signIn,
    // Replaces the play that comes with signIn, so the press itself has to find the sign-in
    // window.
    async play(phone) {
      await phone.press(".sign-in-foot button >> nth=0");
      await phone.wait(2500);
    },
  },
  chests,
  "chest-open": {
    ...chests,
    async play(phone) {
      await phone.press(".chest >> nth=0");
      await phone.see(".reward-anim");
      await phone.wait(1500);
    },
  },
};
