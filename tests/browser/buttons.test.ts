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

const inFront = (page: Page, selector: string) => page.locator(`.route:not([inert]) ${selector}`);

/** Two of them: each may stay where its button is gone. */
async function fingersOn(page: Page): Promise<[Finger, Finger]> {
  const session = await page.context().newCDPSession(page);
  return [new Finger(session), new Finger(session, 1)];
}

async function putOn(finger: Finger, button: Locator): Promise<void> {
  await button.click({ trial: true });
  const { x, y, width, height } = (await button.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  await finger.move(x + width / 2, y + height / 2);
  await finger.down();
}

/** Tabs on to a button, and presses it. Answers what a screen reader says on the way. */
async function pressByKeyboard(page: Page, name: string): Promise<string[]> {
  const heard: string[] = [];
  while (!heard.at(-1)?.includes(`"${name}"`)) {
    await page.keyboard.press("Tab");
    const [first = ""] = (await page.locator(":focus").ariaSnapshot()).split("\n");
    heard.push(first.replace("- ", ""));
  }
  await page.keyboard.press("Enter");
  return heard;
}

/** The list goes on rolling when the finger has left it. */
async function roll(finger: Finger): Promise<void> {
  await finger.move(100, 450);
  await finger.down();
  for (let y = 410; y > 250; y -= 40) await finger.move(100, y);
}

/** A file doesn't come before it is called for. */
async function holdBack(page: Page, file: RegExp): Promise<() => void> {
  let bring = () => {};
  const isWanted = new Promise<void>((resolve) => {
    bring = resolve;
  });
  await page.route(file, async (route) => {
    await isWanted;
    await route.continue();
  });
  return bring;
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
    async play(page: Page) {
      const hand = new Hand(page, { width: 390, height: 844 });
      await hand.sitDown();
      const piece = (await hand.look())?.pieces[0];
      if (piece) await hand.place(piece, { row: 0, col: 9 });
    },
  },
])("a touch that outlives $name plays no video, and hits nothing else", async ({ button, game, play }) => {
  const page = await new Phone({ stored: { ...known, current_game_v1: JSON.stringify(game) } }).open(
    "/endless",
  );
  const [finger] = await fingersOn(page);
  await play?.(page);
  await putOn(finger, page.locator(button));
  await page.locator(button).waitFor({ state: "hidden" });
  const path = page.url();
  await finger.up();
  await page.waitForTimeout(500);
  expect(await page.locator(".stand-in").count()).toBe(0);
  expect(page.url()).toBe(path);
});

test("a keyboard leads from home to a game, its menu and back, where each button also answers a finger at once", async () => {
  const page = await new Phone({ stored: known }).open("/");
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
    const look = async () => {
      const picture = await page.screenshot({ clip: { x, y, width, height } });
      return picture.toString("base64");
    };
    const atRest = await look();
    await finger.move(x + width / 2, y + height / 2);
    await finger.down();
    expect(await look()).not.toBe(atRest);
    await finger.move(x + width / 2, y + height / 2 + 60);
    await expect.poll(look).toBe(atRest);
    await finger.up();
  }

  expect(await pressByKeyboard(page, "Menu")).toEqual(['button "BACK"', 'button "Menu"']);
  await page.getByRole("heading", { name: "Menu" }).waitFor();
  await pressByKeyboard(page, "Home");
  await inFront(page, ".main-tabs").waitFor();

  await pressByKeyboard(page, "Game");
  await page.keyboard.press("ArrowLeft");
  await page.getByRole("tab", { name: "Shop", selected: true }).and(page.locator(":focus")).waitFor();
});

test("a greeting that comes under a finger leaves it its tap, and waits at home", async () => {
  const page = await new Phone({ stored: known }).open("/");
  const [finger] = await fingersOn(page);
  await putOn(finger, page.getByRole("button", { name: /classic/i }));
  const greeting = page.locator(".sign-in");
  await greeting.waitFor({ state: "attached" });
  await finger.up();
  await waitForGame(page);
  await page.goBack();
  await inFront(page, ".sign-in").waitFor();
});

test("a touch that outlives the game under it uses up no hint", async () => {
  const viewport = { width: 390, height: 844 };
  const page = await new Phone({ viewport, stored: known }).open("/casual-game");
  const hints = () =>
    page.evaluate(() => {
      const cache = localStorage.getItem("CapacitorStorage.local_cache");
      return JSON.parse(cache ?? "{}").config_property_hint;
    });
  const [finger] = await fingersOn(page);
  const hand = new JigsawHand(page, viewport);
  await hand.sitDown();
  const { x, y } = await hand.placeOf("hint");
  await finger.move(x, y);
  await finger.down();
  const before = await hints();
  await page.goBack();
  await finger.up();
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  expect(await hints()).toBe(before);
});

test("a tap that only stops a rolling list chooses nothing", async () => {
  const viewport = { width: 360, height: 512 };
  const local_firestore_user_v1 = JSON.stringify({ level_info: { cups: 1e6 } });
  const chosen = (page: Page) =>
    page.getByRole("radio").evaluateAll((skins) => skins.findIndex((skin) => skin.ariaChecked === "true"));
  let page: Page;
  let before: number;
  do {
    // On a busy machine, the list may come to rest before the second touch, which then chooses a skin sooner or later.
    page = await new Phone({ viewport, stored: { ...known, local_firestore_user_v1 } }).open("/theme");
    const [finger] = await fingersOn(page);
    await inFront(page, ".skin-picture").first().click({ trial: true });
    await page.evaluate(() => {
      let lastScroll = 0;
      const watch = (type: string, hear: (event: Event) => void) =>
        addEventListener(type, hear, { capture: true, passive: true });
      watch("scroll", ({ timeStamp }) => {
        lastScroll = timeStamp;
      });
      watch("touchstart", ({ timeStamp }) => Object.assign(window, { rolled: timeStamp - lastScroll < 50 }));
      // The browser's own clicks come only from a list at rest.
      watch("click", ({ isTrusted }) => isTrusted && Object.assign(window, { rolled: false }));
    });
    before = await chosen(page);
    await roll(finger);
    await finger.up();
    await finger.down();
    await finger.up();
    await page.waitForTimeout(500);
  } while (!(await page.evaluate("rolled")));
  expect(await chosen(page)).toBe(before);
});

test("a finger on a button causes no error while another one rolls a list", async () => {
  const viewport = { width: 360, height: 512 };
  const page = await new Phone({ viewport, stored: known }).open("/theme");
  const [rolling, other] = await fingersOn(page);
  await inFront(page, ".skin-picture").first().click({ trial: true });
  await putOn(other, page.getByRole("button", { name: "Back" }));
  await roll(rolling);
  // Whether this is a tap is up to the browser.
  await other.up();
  await rolling.up();
  await page.waitForTimeout(500);
});

test("a button stays pressed while its page is on its way, and two fingertips on the way back leave home standing", async () => {
  const page = await new Phone({ stored: known }).open("/settings");
  const bring = await holdBack(page, /theme-page.*js$/);
  const pressed = page.locator(".settings [data-pressed]");
  await inFront(page, "button").filter({ hasText: "Theme" }).tap();
  await page.waitForTimeout(1000);
  expect(await pressed.count()).toBe(1);
  bring();
  await inFront(page, ".theme-page").waitFor();
  expect(await pressed.count()).toBe(0);
  await page.goBack();

  const [first, second] = await fingersOn(page);
  const back = inFront(page, ".settings").getByRole("button", { name: "Back" });
  await putOn(first, back);
  await putOn(second, back);
  await first.up();
  await second.up();
  await page.locator(".settings").waitFor({ state: "detached" });
  await page.locator(".route[data-phase=open] .main-tabs").waitFor();
});

test("the choice of a first game doesn't follow an impatient player into a game", async () => {
  const page = await new Phone({ isNew: true }).open("/settings");
  const bring = await holdBack(page, /guide-game-mode-dialog.*js$/);
  await page.goto(new URL("/", page.url()).href);
  await page.getByRole("button", { name: "Skip" }).tap();
  await page.getByRole("button", { name: "Classic" }).tap();
  await waitForGame(page);
  bring();
  await page.waitForTimeout(1000);
  expect(await page.locator(".game-modes").count()).toBe(0);
});
