/*
 * Describes the animations that can be filmed, each as a setup for the phone and a play function.
 * Many take their setup from a still screen and replace its play, often calling the old one first
 * to reach the starting point. Only frames inside roll are recorded, so everything before it is
 * preparation. The helpers at the end build common kinds of play functions and adjust the saved
 * data that a scene starts with.
 */
import { daily, waitUntilReady, winningMoves } from "../screens/daily.mjs";
import { endless } from "../screens/endless.mjs";
import { event } from "../screens/event.mjs";
import { jigsawScreens } from "../screens/jigsaw.mjs";
import { rewards } from "../screens/rewards.mjs";
import { start } from "../screens/start.mjs";

/** In frames: how long one dialog takes to replace another. */
const change = 60;

/**
 * Scenes with animations. Each starts like a screen in `screens/`, and then calls `roll(pictures, framesApart)` to
 * record what follows.
 * @type {Record<string, any>}
 */
export const scenes = {
  lift: {
    async play(phone, roll) {
      await phone.touch();
      await roll(4);
      // Until here it could still be a tap, which rotates the piece.
      await phone.moveBy(0, -10);
      await roll(12);
    },
  },
  refuse: {
    // The drag and the pause aren't recorded, so the film starts with the release.
    async play(phone, roll) {
      await phone.touch();
      await phone.moveBy(130, -70);
      await phone.wait(300);
      await phone.page.mouse.up();
      await roll(24);
    },
  },
  drop: {
    async play(phone, roll) {
      await phone.hold({ row: 3, col: 3 });
      await phone.page.mouse.up();
      await roll(24, 3);
    },
  },
  park: {
    async play(phone, roll) {
      await phone.touch();
      // The finger's position is known only after the touch. Moves are relative, so the way is the
      // holder's centre minus the finger: with the finger at x 100 and a holder from 200 to 280,
      // it is 140.
      const { x, y } = phone.finger;
      const holder = phone.layout.slots[3];
      await phone.moveBy(holder.left + holder.width / 2 - x, holder.top + holder.height / 2 - y);
      await phone.wait(350);
      // Two frames with the piece still held show the state before the release.
      await roll(2);
      await phone.page.mouse.up();
      await roll(30);
    },
  },
  refill: {
    // Every tray has the same three pieces.
    chance: 0.95,
    async play(phone, roll) {
      const hand = new phone.hands.Hand(phone.page, phone.size);
      for (let move = 0; move < 8; move++) await phone.live(() => hand.playOne());
      // This move is deliberately not awaited, since it has to go on while the frames below are
      // recorded. The eight before it only prepare the tray.
      const last = hand.playOne();
      // Time runs until the finger lifts, so the recording begins with the release and not with
      // the drag.
      await phone.live(() => phone.page.evaluate(untilReleased));
      await roll(45, 2);
      // The hand must finish before the scene ends, because the page is closed right after. Its
      // errors also surface here.
      await last;
    },
  },
  oneLine: { game: "oneLine", play: fill(32, 3) },
  fourLines: { game: "fourLines", play: fill(32, 3) },
  /** A finger presses one of the game's buttons, and slides off it. */
  button: {
    async play(phone, roll) {
      const { left, top, width, height } = phone.layout.menu;
      const { mouse } = phone.page;
      await roll(1);
      await mouse.move(left + width / 2, top + height / 2);
      await mouse.down();
      // The film has 1 frame before the press, 17 with the button held and 18 after sliding off.
      // The final release isn't recorded.
      await roll(17);
      await mouse.move(left + width / 2, top + 100);
      await roll(18);
      await mouse.up();
    },
  },
  refresh: {
    async play(phone, roll) {
      const { left, top, width, height } = phone.layout.propRow;
      await roll(1);
      // The tap is one row height in from the right end, halfway down: a row from 10 to 350 that
      // is 60 high is tapped at x 290.
      await phone.page.touchscreen.tap(left + width - height, top + height / 2);
      await roll(39);
    },
  },
  offerRunsOut: {
    game: "fourLines",
    async play(phone, roll) {
      await phone.fill();
      // The long wait passes unrecorded, so the 40 frames cover only what comes after it.
      await phone.wait(6200);
      await roll(40);
    },
  },
  offerTaken: {
    async play(phone, roll) {
      await endless["video-question"].play(phone);
      await phone.press(".coin-hint .green-button", 0);
      await watchVideo(phone);
      await roll(change, 2);
    },
  },
  collect: {
    ...daily["daily-won"],
    async play(phone, roll) {
      await waitUntilReady(phone);
      // The first move only prepares. The recording starts once the second has been dragged to the
      // board, and covers 120 frames of which 60 are shown.
      const [first, second] = winningMoves;
      await dragToBoard(phone, first);
      await phone.wait(300);
      await dragToBoard(phone, second);
      await roll(change, 2);
    },
  },
  collectFlowers: {
    ...event["event-won"],
    texts: withMissing(event["event-won"].texts, { 6: 20, 8: 3 }),
    async play(phone, roll) {
      await phone.press(".activity-play", 0);
      // The level opens from the event's screen, so the canvas must be there and have had some
      // time before the hand can play on it.
      await phone.see(".game-canvas");
      await phone.wait(1500);
      await phone.live(() => new phone.hands.ActivityHand(phone.page, phone.size).playOne());
      await roll(change, 2);
    },
  },
  best: { game: "best", play: fill(32, 6) },
  bestEver: { game: "bestEver", play: fill(32, 6) },
  bestFourLines: { game: "fourLines", texts: withBest(831), play: fill(40) },
  bestRound: { game: "roundEnd", texts: withBest(791), play: fill(80, 5) },
  over: { game: "lastMove", play: fill(32, 6) },
  overToResult: {
    game: "lost",
    async play(phone, roll) {
      await press(phone, ".revive .dialog-close-place", roll, change);
    },
  },
  overToClimb: {
    game: "lastMoveBest",
    async play(phone, roll) {
      // Unlike the scene above, this one has to fill the board itself before the dialog can be
      // closed.
      await phone.fill();
      await press(phone, ".revive .dialog-close-place", roll, change);
    },
  },
  climbToResult: leave(endless["over-climb"], ".climb-continue"),
  roundToBanner: leave(endless["round-reward"], ".round-reward-continue", 2),
  roundMultiplied: {
    ...endless["round-reward"],
    async play(phone, roll) {
      await endless["round-reward"].play(phone);
      await phone.press(".round-reward-watch", 0);
      await watchVideo(phone);
      await roll(change, 3);
    },
  },
  dayToMedal: {
    ...leave(daily["daily-won"], ".challenge-result-other", 3),
    cache: daily["month-picture"].cache,
  },
  wheel: leave(rewards["task-prize"], ".task-prize-claim", 2),
  gift: {
    ...rewards.chests,
    async play(phone, roll) {
      await rewards.chests.play(phone);
      await press(phone, ".chest >> nth=0", roll, change, 2);
    },
  },
  grandReward: {
    ...rewards["grand-reward"],
    // The longest recording here: 1 frame before the tap, then 90 pictures 6 apart, which is 540
    // frames.
    play: (phone, roll) => press(phone, ".grand-reward button", roll, 90, 6),
  },
  grandRewardShown: {
    ...rewards["grand-reward-shown"],
    async play(phone, roll) {
      // The tap takes x and y separately, hence the spread.
      await phone.page.touchscreen.tap(...middleOf(phone.layout.task));
      await phone.see(".grand-reward-show", 300);
      await roll(change, 4);
    },
  },
  turnLesson: {
    ...start["lesson-turn"],
    async play(phone, roll) {
      await start["lesson-turn"].play(phone);
      await roll(40, 2);
    },
  },
  jigsaw: {
    ...jigsawScreens["jigsaw-reward"],
    async play(phone, roll) {
      await solve(phone);
      await roll(40, 6);
    },
  },
  levelToLevel: {
    ...jigsawScreens["jigsaw-won"],
    async play(phone, roll) {
      await solve(phone);
      // While the confetti flies, the picture stays.
      await phone.wait(2100);
      await roll(change);
    },
  },
  rewardToLevel: leave(jigsawScreens["jigsaw-reward"], ".level-finished button >> nth=-1", 3),
  squaresToPicture: {
    ...jigsawScreens["jigsaw-square"],
    async play(phone, roll) {
      await solve(phone);
      await roll(change, 3);
    },
  },
};

/**
 * As a constant, this exists only after the scenes are built, which is enough because it is called
 * while a scene plays. The helpers called inside the scenes object itself, such as leave and fill,
 * must remain function declarations, or loading the module would fail.
 */
const middleOf = ({ left, top, width, height }) => [left + width / 2, top + height / 2];

/** Lets time pass until the frame in which the video closes. */
async function watchVideo(phone) {
  const card = phone.page.locator(".stand-in");
  // Without waiting for the video to appear, the loop below could find nothing visible and end at
  // once.
  await phone.see(".stand-in", 0);
  // Single steps make the recording start right at the closing, however long the video lasts.
  while (await card.isVisible()) await phone.step();
}

/**
 * A move holds the slot in the tray, the piece's rows and columns, and the row and column on the
 * board where it goes.
 */
function dragToBoard(phone, [slot, rows, cols, row, col]) {
  const [x, y] = middleOf(phone.layout.slots[slot]);
  const hand = new phone.hands.Hand(phone.page, phone.size);
  return phone.live(() => hand.dragToBoard({ x, y }, { rows, cols }, { row, col }));
}

/** Sets all best scores of the player. */
function withBest(score) {
  const best = { startTime: "2027-01-14", score };
  return { local_firestore_user_v1: { history: { week: best, month: best, highest: best } } };
}

/** A level of the event with these numbers of items left to collect. */
function withMissing({ current_activity_game: level, ...texts }, missing) {
  // Copies the texts and the level instead of changing them, as the still screen shares the same
  // objects. The given numbers replace the whole of c_m, so items left out of them are gone.
  return { ...texts, current_activity_game: { ...level, c_m: missing } };
}

/** Runs in the page. */
const untilReleased = () =>
  new Promise((resolve) => {
    // Capturing on the window comes before the handlers of elements inside the page. The function
    // is sent to the browser as text, so it can't use anything from this module.
    addEventListener("pointerup", () => resolve(undefined), { capture: true, once: true });
  });

/** Presses a button, and records from the frame before. */
async function press(phone, selector, roll, ...film) {
  const button = await phone.see(selector);
  // Recorded once the button is there but before the tap, so that the strip has a picture to
  // compare with.
  await roll(1);
  await button.tap();
  await roll(...film);
}

/** Records what happens after pressing a button on a screen. */
function leave(screen, button, framesApart = 1) {
  // The new play must come after the spread to replace the screen's own. That one is still called
  // first, so the screen needs a play function.
  return {
    ...screen,
    async play(phone, roll) {
      await screen.play(phone);
      await press(phone, button, roll, change, framesApart);
    },
  };
}

function fill(...film) {
  // Returns a play function whose arguments go straight to roll: fill(32, 3) fills the board
  // unrecorded, then films 96 frames and shows 32.
  return async (phone, roll) => {
    await phone.fill();
    await roll(...film);
  };
}

/**
 * Solves the whole jigsaw unrecorded. Callers roll afterwards and so film only what follows the
 * last piece.
 */
async function solve(phone) {
  await phone.see(".casual-bar", 1500);
  const hand = new phone.hands.JigsawHand(phone.page, phone.size);
  await phone.live(() => hand.solve());
}
