import type { Page } from "playwright-core";

/** The sites of the tests keep no accounts, which testers' consoles tell. */
const lacksServer = /reason:(user init|updateUser|_getRankingData)/;

/** Notes every error that the page throws or reports from now on. */
export function watchErrors(page: Page, errors: string[]): void {
  page.on("pageerror", (error) => errors.push(String(error)));
  let isLeaving = false;
  page.on("request", (request) => {
    isLeaving ||= request.isNavigationRequest();
  });
  page.on("framenavigated", () => {
    isLeaving = false;
  });
  page.on("console", (message) => {
    // Chromium 110 tells a page that is left of what it no longer loads, or only in part.
    const isCutOff = isLeaving && /Failed to fetch|network error/.test(message.text());
    if (message.type() !== "error" || isCutOff || lacksServer.test(message.text())) return;
    errors.push(message.text());
  });
}

/** What no game may leave behind, whatever was tapped: nothing at all, or a button that can be seen and is dead. */
export const findFaults = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const isDead = (button: Element) =>
      // Chromium 110 doesn't tell.
      getComputedStyle(button).getPropertyValue("interactivity") === "inert" && !button.closest("[inert]");
    const dead = [...document.querySelectorAll("button, a, input, .game-canvas")].filter(isDead);
    const isGone = document.querySelector(".route:not([data-phase=leaving])") === null;
    return [...dead.map(({ outerHTML }) => `dead: ${outerHTML}`), ...(isGone ? [`gone: ${location}`] : [])];
  });
