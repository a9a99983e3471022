/*
 * Opens the game's screens in small windows and checks that buttons can be reached, texts fit, and
 * fields stay visible above a keyboard. A single studio, opened before the tests and closed after
 * them, supplies a phone for each screen. The two `find` functions are sent into the page, so they
 * can't use anything from this module; they return what is wrong, and an empty list means success.
 */
import type { Locator } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { groups } from "../../art/screens/groups.mjs";
import { deployment, openStudio } from "../../art/studio.mjs";
import { gameWith } from "./deployments";

const upright = { width: 360, height: 640 };
type Studio = Awaited<ReturnType<typeof openStudio>>;
type StillPhone = Awaited<ReturnType<Studio["open"]>>;
let studio: Studio;

beforeAll(async () => {
  const { folder } = await gameWith(deployment);
  studio = await openStudio(upright, folder);
});

// The studio is undefined if the setup failed, and closing must not hide that error behind another
// one.
afterAll(() => studio?.close());

/** Opens one of the screens of `npm run screens`, in a language with long words. */
async function reach(name: string): Promise<StillPhone> {
  // The groups map names to screens, so flattening them gives pairs of name and screen. An unknown
  // name gives undefined, and the test fails at `play`.
  const screen = Object.values(groups)
    .flatMap(Object.entries)
    .find(([known]) => known === name)?.[1];
  // The screen's own options come last, so they win over the language given here.
  const phone = await studio.open("colorful", { language: "de_DE", ...screen });
  await screen.play(phone);
  return phone;
}

/** Lets time pass until this has disappeared. */
async function waitUntilGone(phone: StillPhone, part: Locator): Promise<void> {
  while (await part.isVisible()) await phone.wait(100);
}

/** Runs in the page. Finds buttons of the top route that can't be tapped, even after scrolling to them. */
function findUnreachable(): string[] {
  // Routes on top come later in the document. One that is just leaving doesn't count, though it
  // may still be there.
  const front = [...document.querySelectorAll(".route:not([data-phase=leaving])")].at(-1);
  const buttons = [...(front?.querySelectorAll("button, a, input, textarea") ?? [])];
  const isUnreachable = (button: Element) => {
    button.scrollIntoView({ block: "nearest", inline: "nearest" });
    // A link may span two lines.
    const [{ left, right, top, bottom }] = button.getClientRects() as unknown as [DOMRect];
    const isCutOff = left < 0 || top < 0 || right > innerWidth || bottom > innerHeight;
    // The topmost element at the centre must be the button or something inside it; otherwise
    // something else covers the button and would take the tap.
    return isCutOff || !button.contains(document.elementFromPoint((left + right) / 2, (top + bottom) / 2));
  };
  // Visibility has to be checked first: a button that isn't displayed has no rectangles, and
  // taking the first one would throw.
  const unreachable = buttons.filter(
    (button) => button.checkVisibility({ checkVisibilityCSS: true }) && isUnreachable(button),
  );
  // Players can't scroll these back.
  const moved = [...document.querySelectorAll("html, body, #app, .route")].filter(
    (frame) => frame.scrollTop > 0,
  );
  // The start of the markup is enough to recognise an element in the message of a failed test.
  return [...unreachable, ...moved].map((element) => element.outerHTML.slice(0, 200));
}

/** Runs in the page. Finds texts of the top route that don't fit into their space. */
function findTooLong(): (string | null)[] {
  const front = [...document.querySelectorAll(".route:not([data-phase=leaving])")].at(-1);
  const texts = [...(front?.querySelectorAll(".fit-text") ?? [])];
  // Both widths are rounded to whole pixels, so one pixel of difference is tolerated: 101 in a
  // space of 100 passes, 102 doesn't.
  return texts
    .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth + 1)
    .map((text) => text.textContent);
}

const shortWindows = [
  { width: 320, height: 454 },
  { width: 360, height: 512 },
  // A zoomed page.
  { width: 277, height: 492 },
];

test.for([
  { screen: "home" },
  { screen: "first-choice", end: ".dialog-close-place" },
  { screen: "consent", end: ".privacy button" },
  { screen: "calendar", end: ".dialog-close-place" },
  { screen: "menu", end: ".dialog-close-place" },
  { screen: "exchange-rotate", end: ".dialog-close-place" },
  { screen: "rating-comment", end: ".rating-button" },
  { screen: "revive", end: ".dialog-close-place" },
  { screen: "over", end: ".game-over-again" },
  { screen: "over-climb", end: ".climb-continue" },
  { screen: "daily-lost", end: ".challenge-result-other" },
  { screen: "daily-won", end: ".challenge-result-other" },
  { screen: "jigsaw-completed", end: ".casual-completed-button" },
  { screen: "jigsaw-no-network", end: ".load-failed-back" },
  { screen: "ranking-no-network", end: ".load-failed-back" },
  { screen: "event-lost", end: ".activity-over .back-btn" },
  { screen: "event-won", end: ".activity-over .back-btn" },
  { screen: "sign-in", end: ".dialog-close-place" },
  { screen: "chests", end: ".dialog-close-place" },
  { screen: "gifts", end: ".dialog-close-place" },
  { screen: "profile", end: ".dialog-close-place" },
])("in short windows, all buttons of $screen can be tapped, and its texts fit", async ({ screen, end }) => {
  const phone = await reach(screen);
  // The screen stays open while the window changes, so it also has to adapt to each new size, not
  // just start with it.
  for (const window of shortWindows) {
    await phone.page.setViewportSize(window);
    const message = `${window.width} × ${window.height}`;
    const seen = async () => {
      // The studio's phone needs time to pass before the new layout has settled.
      await phone.wait(300);
      return [...(await phone.page.evaluate(findUnreachable)), ...(await phone.page.evaluate(findTooLong))];
    };
    // On a busy machine, texts may get their size later.
    await expect.poll(seen, { message }).toEqual([]);
  }
  // Finally the button that ends the screen has to work in the smallest width. Screens without
  // such a button, like home, skip this.
  if (end) {
    const button = phone.page.locator(end).last();
    await button.tap();
    await waitUntilGone(phone, button);
  }
  await phone.page.context().close();
});

/** What different phones do when their keyboard covers the lower part of the window. */
const keyboards = {
  "makes the window shorter": (phone: StillPhone) => phone.page.setViewportSize({ width: 360, height: 300 }),
  "covers the page": (phone: StillPhone) =>
    phone.page.evaluate(() => {
      // An own property hides the getter of the prototype, so the page reads 300 while the window
      // itself keeps its height. The event tells the page to look again.
      Object.defineProperty(visualViewport, "height", { value: 300 });
      visualViewport?.dispatchEvent(new Event("resize"));
    }),
};

test.for([
  { screen: "rating-comment", field: ".rating textarea", button: ".rating-button" },
  { screen: "profile", field: ".profile-name input", button: ".profile-confirm" },
])(
  "with the keyboard open, players see what they type in $screen, and can send it",
  async ({ screen, field, button }) => {
    for (const [way, open] of Object.entries(keyboards)) {
      // Each way gets a fresh phone, because the changed window or viewport would otherwise carry
      // over to the next.
      const phone = await reach(screen);
      const dialog = phone.page.locator(".theme-dialog").last();
      // Measured before the keyboard opens, to compare with afterwards: the dialog may move, but
      // must not become narrower.
      const { width } = (await dialog.boundingBox()) ?? {};
      await phone.press(field);
      await open(phone);
      await phone.wait(400);
      const bottomOf = async (selector: string) => {
        const { y = 0, height = 0 } = (await phone.page.locator(selector).boundingBox()) ?? {};
        return y + height;
      };
      // Both ways leave the upper 300 of 640 pixels free, so the lower edge of the field has to
      // lie above that line.
      expect(await bottomOf(field), way).toBeLessThan(300);
      expect((await dialog.boundingBox())?.width, way).toBe(width);
      // Unlike the field, the button may need scrolling before it is in sight.
      await phone.page.locator(button).scrollIntoViewIfNeeded();
      expect(await bottomOf(button), way).toBeLessThan(300);
      await phone.press(button);
      await waitUntilGone(phone, dialog);
      await phone.page.context().close();
    }
  },
);
