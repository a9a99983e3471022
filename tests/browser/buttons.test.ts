/*
 * These tests press buttons with raw touches and with the keyboard, and look at what happens if
 * the page changes between the start and the end of a press. A finger is put on a button,
 * something opens, closes or scrolls, and only then is the finger lifted. Most of the checks are
 * therefore about what must not happen, and they wait a while first so that a late effect would
 * show. Files can be held back to make a page or a dialog arrive at a chosen moment.
 */
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { emptyGame } from "../../src/puzzle/rules/game-data";
import { boardOf } from "../support/board-of";
import { lostGame } from "../support/lost-game";
import { Finger } from "./finger";
import { Hand, waitForGame } from "./hand";
import { JigsawHand } from "./jigsaw-hand";
import { Phone } from "./phone";

const known = { pref_accepted_privacy: "true", task_first_complete_guide: "false" };

/**
 * Several routes can be in the document at once, and those that can't be used are inert. Without
 * this filter, a selector could match a button on a covered page.
 */
const inFront = (page: Page, selector: string) => page.locator(`.route:not([inert]) ${selector}`);

/** Two fingers that can stay on the screen after their button has disappeared. */
async function fingersOn(page: Page): Promise<[Finger, Finger]> {
  // Playwright's own tap goes down and up in one call, so a touch that outlasts its button needs
  // the browser's debugging protocol.
  const session = await page.context().newCDPSession(page);
  return [new Finger(session), new Finger(session, 1)];
}

async function putOn(finger: Finger, button: Locator): Promise<void> {
  // A trial click does all the checks of a click without clicking. It waits until the button is
  // visible, stands still and isn't covered, so the box that is read next is its final one.
  await button.click({ trial: true });
  const { x, y, width, height } = (await button.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  // The finger lands on the centre: a button at x 100 with a width of 60 is touched at 130. It
  // stays down, so the caller has to lift it.
  await finger.move(x + width / 2, y + height / 2);
  await finger.down();
}

/** Moves the focus to a button with Tab, and presses it. Returns what a screen reader says on the way. */
async function pressByKeyboard(page: Page, name: string): Promise<string[]> {
  const heard: string[] = [];
  // Tab is pressed at least once, even if the button already has the focus. If Tab never reaches a
  // button of this name, the loop goes on until the test times out.
  while (!heard.at(-1)?.includes(`"${name}"`)) {
    await page.keyboard.press("Tab");
    // Only the first line of the snapshot describes the focused element itself, the others its
    // content. A line such as - button "Menu" is kept without its dash.
    const [first = ""] = (await page.locator(":focus").ariaSnapshot()).split("\n");
    heard.push(first.replace("- ", ""));
  }
  await page.keyboard.press("Enter");
  return heard;
}

/** Swipes the list, which keeps scrolling after the finger has left it. */
async function swipe(finger: Finger): Promise<void> {
  await finger.move(100, 450);
  await finger.down();
  // The finger moves through 410, 370, 330 and 290, and is still down at the end. The caller lifts
  // it, which lets the list scroll on.
  for (let y = 410; y > 250; y -= 40) await finger.move(100, y);
}

/** Delays a file until the returned function is called. */
async function holdBack(page: Page, file: RegExp): Promise<() => void> {
  // The promise runs its function at once, so release is already the real resolve when it is
  // returned. Calling it lets waiting requests go on, and later ones pass without delay.
  let release = () => {};
  const isReleased = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(file, async (route) => {
    await isReleased;
    await route.continue();
  });
  return release;
}

test.each([
  {
    name: "the offer of a revive",
    button: ".revive-watch",
    game: lostGame,
  },
  {
    name: "the coins of a big wipe",
    button: ".middle-offer-face",
    game: {
      ...emptyGame,
      currentBoardData: boardOf(...Array(4).fill("#########.")),
      currentCandidateList: ["1-1|1|1|1", "1-1", "1-1", "0-0"],
    },
    // The four stored rows lack only column 9, so the first piece goes there to complete them. The
    // revive needs no such move, as its game is already lost when it opens.
    async play(page: Page) {
      const hand = new Hand(page, { width: 390, height: 844 });
      await hand.waitUntilReady();
      const piece = (await hand.look())?.pieces[0];
      if (piece) await hand.place(piece, { row: 0, col: 9 });
    },
  },
])(
  "a touch that ends after $name has disappeared plays no video, and taps nothing else",
  async ({ button, game, play }) => {
    const page = await new Phone({ stored: { ...known, current_game_v1: JSON.stringify(game) } }).open(
      "/endless",
    );
    const [finger] = await fingersOn(page);
    await play?.(page);
    await putOn(finger, page.locator(button));
    // The offer disappears by itself while the finger is still down. Lifting it earlier would be
    // an ordinary tap.
    await page.locator(button).waitFor({ state: "hidden" });
    const path = page.url();
    await finger.up();
    // Both checks expect that nothing happens, so a video or another page gets half a second to
    // show up first.
    await page.waitForTimeout(500);
    expect(await page.locator(".stand-in").count()).toBe(0);
    expect(page.url()).toBe(path);
  },
);

test("home, a game and its menu can be used by keyboard, and each game button responds to a finger at once", async () => {
  const page = await new Phone({ stored: known }).open("/");
  // A dialog opens by itself on home and makes the tabs inert. Escape must close it before Tab can
  // reach them.
  await page.locator(".route:not([inert])[role=dialog]").waitFor();
  await page.keyboard.press("Escape");
  await inFront(page, ".main-tabs").waitFor();
  await pressByKeyboard(page, "Classic");
  await waitForGame(page);

  const [finger] = await fingersOn(page);
  const buttons = await inFront(page, ".game-buttons button").all();
  expect(buttons).toHaveLength(6);
  for (const button of buttons) {
    const { x, y, width, height } = (await button.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    // Pictures are compared as text, so a single changed pixel counts as a response.
    const look = async () => {
      const picture = await page.screenshot({ clip: { x, y, width, height } });
      return picture.toString("base64");
    };
    const atRest = await look();
    await finger.move(x + width / 2, y + height / 2);
    await finger.down();
    // This check isn't polled, because the button has to look pressed in the very next picture.
    // Returning to rest may take a while, so that one is.
    expect(await look()).not.toBe(atRest);
    // The finger slides 60 pixels down from the centre before it is lifted, so the button is
    // released without being used, and the game stays in front for the next one.
    await finger.move(x + width / 2, y + height / 2 + 60);
    await expect.poll(look).toBe(atRest);
    await finger.up();
  }

  // The whole list is compared, so this also fixes the order of the focus: one Tab to the back
  // button, a second one to the menu.
  expect(await pressByKeyboard(page, "Menu")).toEqual(['button "BACK"', 'button "Menu"']);
  await page.getByRole("heading", { name: "Menu" }).waitFor();
  await pressByKeyboard(page, "Home");
  await inFront(page, ".main-tabs").waitFor();

  await pressByKeyboard(page, "Game");
  await page.keyboard.press("ArrowLeft");
  // Both conditions must hold for the same element: the arrow key has to move the selection and
  // the focus together.
  await page.getByRole("tab", { name: "Shop", selected: true }).and(page.locator(":focus")).waitFor();
});

test("a dialog that opens by itself during a tap doesn't take it, and opens on home later", async () => {
  const page = await new Phone({ stored: known }).open("/");
  const [finger] = await fingersOn(page);
  await putOn(finger, page.getByRole("button", { name: /classic/i }));
  const greeting = page.locator(".sign-in");
  // The dialog is only expected in the document, not in front, since the finger is still on the
  // button below it.
  await greeting.waitFor({ state: "attached" });
  await finger.up();
  await waitForGame(page);
  await page.goBack();
  await inFront(page, ".sign-in").waitFor();
});

test("a touch that ends after the game has closed uses no hint", async () => {
  const viewport = { width: 390, height: 844 };
  const page = await new Phone({ viewport, stored: known }).open("/casual-game");
  // This gives undefined as long as no number is stored, so the test compares two readings instead
  // of expecting a certain count.
  const hints = () =>
    page.evaluate(() => {
      const cache = localStorage.getItem("CapacitorStorage.local_cache");
      return JSON.parse(cache ?? "{}").config_property_hint;
    });
  const [finger] = await fingersOn(page);
  const hand = new JigsawHand(page, viewport);
  await hand.waitUntilReady();
  const { x, y } = await hand.placeOf("hint");
  await finger.move(x, y);
  await finger.down();
  const before = await hints();
  // The game is left while the finger is still on the hint, so the touch ends on a game that is
  // closing or gone.
  await page.goBack();
  await finger.up();
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  expect(await hints()).toBe(before);
});

test("a tap that only stops a scrolling list selects nothing", async () => {
  const viewport = { width: 360, height: 512 };
  const local_firestore_user_v1 = JSON.stringify({ level_info: { cups: 1e6 } });
  // The skins are compared by position, and -1 means that none is checked.
  const chosen = (page: Page) =>
    page.getByRole("radio").evaluateAll((skins) => skins.findIndex((skin) => skin.ariaChecked === "true"));
  let page: Page;
  let before: number;
  do {
    // On a busy machine, the list may stop before the second touch, which then selects a skin: try again.
    page = await new Phone({ viewport, stored: { ...known, local_firestore_user_v1 } }).open("/theme");
    const [finger] = await fingersOn(page);
    await inFront(page, ".skin-picture").first().click({ trial: true });
    await page.evaluate(() => {
      // The page itself notes whether the second touch met a moving list, because only the
      // browser's own time stamps are exact enough. The loop reads the result and repeats with a
      // new phone if the list had already stopped.
      let lastScroll = 0;
      const watch = (type: string, listener: (event: Event) => void) =>
        addEventListener(type, listener, { capture: true, passive: true });
      // Scroll events of an element don't bubble, so the window hears those of the list only while
      // they are captured.
      watch("scroll", ({ timeStamp }) => {
        lastScroll = timeStamp;
      });
      // With the last scroll at 1000 ms, a touch at 1030 ms counts as stopping the list, and one
      // at 1080 ms doesn't. The first touch also writes a value, but the second one replaces it.
      watch("touchstart", ({ timeStamp }) =>
        Object.assign(window, { scrolled: timeStamp - lastScroll < 50 }),
      );
      // The browser sends clicks only if the list isn't scrolling.
      watch("click", ({ isTrusted }) => isTrusted && Object.assign(window, { scrolled: false }));
    });
    before = await chosen(page);
    await swipe(finger);
    await finger.up();
    await finger.down();
    await finger.up();
    await page.waitForTimeout(500);
  } while (!(await page.evaluate("scrolled")));
  expect(await chosen(page)).toBe(before);
});

test("a finger on a button causes no error while another one scrolls a list", async () => {
  const viewport = { width: 360, height: 512 };
  const page = await new Phone({ viewport, stored: known }).open("/theme");
  const [scrolling, other] = await fingersOn(page);
  await inFront(page, ".skin-picture").first().click({ trial: true });
  await putOn(other, page.getByRole("button", { name: "Back" }));
  await swipe(scrolling);
  // The browser decides whether this is a tap.
  await other.up();
  await scrolling.up();
  await page.waitForTimeout(500);
});

test("a button stays pressed while its page loads, and tapping the back button with two fingers doesn't leave home", async () => {
  const page = await new Phone({ stored: known }).open("/settings");
  // The file of the theme page is held back before the tap, so the button has to stay pressed for
  // as long as the test likes, here a second.
  const release = await holdBack(page, /theme-page.*js$/);
  const pressed = page.locator(".settings [data-pressed]");
  await inFront(page, "button").filter({ hasText: "Theme" }).tap();
  await page.waitForTimeout(1000);
  expect(await pressed.count()).toBe(1);
  release();
  await inFront(page, ".theme-page").waitFor();
  expect(await pressed.count()).toBe(0);
  await page.goBack();

  const [first, second] = await fingersOn(page);
  const back = inFront(page, ".settings").getByRole("button", { name: "Back" });
  // Both fingers are down before either is lifted, so each lift could count as a tap of its own.
  // If both did, the second would go back from home.
  await putOn(first, back);
  await putOn(second, back);
  await first.up();
  await second.up();
  await page.locator(".settings").waitFor({ state: "detached" });
  await page.locator(".route[data-phase=open] .main-tabs").waitFor();
});

test("the dialog for choosing a first game doesn't open over a game that the player has already started", async () => {
  const page = await new Phone({ isNew: true }).open("/settings");
  // The route is set on another page, because home may ask for the dialog's file as soon as it
  // loads.
  const release = await holdBack(page, /guide-game-mode-dialog.*js$/);
  await page.goto(new URL("/", page.url()).href);
  await page.getByRole("button", { name: "Skip" }).tap();
  await page.getByRole("button", { name: "Classic" }).tap();
  await waitForGame(page);
  release();
  // The file has now arrived, and the dialog gets a second in which it could still open over the
  // game.
  await page.waitForTimeout(1000);
  expect(await page.locator(".game-modes").count()).toBe(0);
});
