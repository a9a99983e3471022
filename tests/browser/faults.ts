import type { Page } from "playwright-core";

/** Tests run without the accounts' server, which the console of testers reports. */
const lacksServer = /reason:(user init|updateUser|_getRankingData)/;

/** Collects every error that the page throws or logs from now on. */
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
    // When a page is left, Chromium 110 reports its cancelled requests as errors.
    const isCancelled = isLeaving && /Failed to fetch|network error/.test(message.text());
    if (message.type() !== "error" || isCancelled || lacksServer.test(message.text())) return;
    errors.push(message.text());
  });
}

/** Finds faults that must never happen, whatever was tapped: visible buttons that take no taps, or no page at all. */
export const findFaults = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const isDead = (button: Element) =>
      // Chromium 110 doesn't support this property.
      getComputedStyle(button).getPropertyValue("interactivity") === "inert" && !button.closest("[inert]");
    const dead = [...document.querySelectorAll("button, a, input, .game-canvas")].filter(isDead);
    const isGone = document.querySelector(".route:not([data-phase=leaving])") === null;
    return [...dead.map(({ outerHTML }) => `dead: ${outerHTML}`), ...(isGone ? [`gone: ${location}`] : [])];
  });
