/*
 * Checks home as players reach it: after the guide of a first visit, on two screen sizes, and
 * while its cards are still loading. Each test opens its own phone, whose stored texts decide what
 * home shows. Two of them open the settings first and go back, so that home is reached from
 * another page.
 */
import { expect, inject, test } from "vitest";
import { Phone } from "./phone";

test("a new player goes through the guide to a first game and then home, but only once", async () => {
  const phone = new Phone({ isNew: true });
  // A link that players share.
  const page = await phone.open("/asa");
  const skip = page.getByRole("button", { name: "Skip" });
  await skip.waitFor();
  // Another link skips the guide, but it opens when the player reaches home.
  await page.goto(`${inject("address")}/settings`);
  await page.locator(".settings").waitFor();
  await page.goBack();
  await skip.click();
  const modes = page.getByRole("dialog", { name: "Challenge now" });
  await modes.getByRole("button", { name: "Play" }).last().click();
  await page.locator(".game-canvas").waitFor();
  // The browser may still be going back from the dialog.
  await page.waitForURL("**/endless*");
  await page.goBack();
  const classic = page.getByRole("button", { name: "Classic" });
  await classic.waitFor();
  // Loading again shows that having seen the guide was stored: home opens without it.
  await page.reload();
  await classic.waitFor();
});

test("home fits on large and small phones", async () => {
  const page = await new Phone().open("/settings");
  await page.locator(".settings").waitFor();
  await page.goBack();
  const button = page.locator(".classic > .orange-pill");
  const panel = page.locator(".home-panel");
  for (const { pill, ...viewport } of [
    { width: 412, height: 915, pill: { width: 334.4, height: 63.1 } },
    { width: 360, height: 640, pill: { width: 265, height: 50 } },
  ]) {
    await page.setViewportSize(viewport);
    // Resizing takes effect after a while, so the width is polled. With 0 digits, less than half a
    // pixel of difference is allowed.
    await expect.poll(async () => (await button.boundingBox())?.width).toBeCloseTo(pill.width, 0);
    expect((await button.boundingBox())?.height).toBeCloseTo(pill.height, 0);
    // Zero means that the panel's content fits without scrolling.
    expect(await panel.evaluate((element) => element.scrollHeight - element.clientHeight)).toBe(0);
  }
});

test("the jigsaw's card on home doesn't move when the event's card appears", async () => {
  // The blank page gives time to add the script below, which has to run before the game's own
  // code.
  const page = await new Phone({ stored: { game_over_count: "1" } }).open("about:blank");
  await page.addInitScript(() => {
    // Holds each distinct right edge in whole pixels, so a card that never moves leaves exactly
    // one entry.
    const places = new Set<number>();
    const look = () => {
      requestAnimationFrame(look);
      const box = document.querySelector(".route:not([data-phase=loading]) .home-box-purple");
      if (box) places.add(Math.round(box.getBoundingClientRect().right));
    };
    look();
    Object.assign(window, { places });
  });
  await page.goto(inject("address"));
  await page.locator(".route:not([data-phase=loading]) .activity-btn", { hasText: "Sunflower" }).waitFor();
  // Wait for one more frame.
  expect(await page.evaluate("new Promise(requestAnimationFrame).then(() => places.size)")).toBe(1);
});
