import { expect, inject, test } from "vitest";
import { Phone } from "./phone";

test("an address opens its page over home, and the back button leads there and out", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless?from=elsewhere");
  // The day's reward greets whoever is at home for long enough.
  await page.addLocatorHandler(page.getByRole("dialog"), (dialog) =>
    dialog.getByRole("button", { name: "Cancel" }).click(),
  );
  await page.locator(".game-canvas").waitFor();
  expect(new URL(page.url()).pathname).toBe("/endless");

  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
  expect(new URL(page.url()).pathname).toBe("/");
  await page.locator(".game-canvas").waitFor({ state: "detached" });

  await page.getByRole("button", { name: /classic/i }).click();
  await page.locator(".game-canvas").waitFor();
  await page.reload();
  await page.locator(".game-canvas").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
});

test("the browser's own bar has the colour of the game's ground while that is in front", async () => {
  const page = await new Phone({ stored: { current_theme: "normal" } }).open("/endless");
  const barColour = () => page.locator("meta[name=theme-color]").first().getAttribute("content");
  await page.locator(".game-canvas").waitFor();
  await expect.poll(barColour).toBe("#f4f4fcff");
  await page.goBack();
  await expect.poll(barColour).toBe("#301658");
});

test("a picture and a language that never answer don't keep a new player from the game", async () => {
  const phone = new Phone({ locale: "de-DE" });
  const page = await phone.open("about:blank");
  await page.route(/reward_box|de_DE/, () => {});
  await page.goto(`${inject("address")}/endless`);
  await page.waitForFunction(() => performance.getEntriesByName("playable").length > 0);
});

test.each(["index-.*js", "index-.*css"])("a start that %s misses is made again", async (file) => {
  const phone = new Phone();
  const page = await phone.open("about:blank");
  let isMissed = true;
  await page.route(new RegExp(file), async (route) => {
    await (isMissed ? route.abort() : route.continue());
    isMissed = false;
  });
  await page.goto(`${inject("address")}/endless`);
  await page.waitForEvent("load");
  await page.locator(".game-canvas").waitFor();
  phone.errors.length = 0;
});

test.each(["late", "at the second try"])(
  "a language that comes %s takes the place of English on open pages",
  async (when) => {
    const phone = new Phone({ locale: "de-DE" });
    const page = await phone.open("about:blank");
    const title = page.locator(".ranking h1");
    let isLost = when !== "late";
    await page.route(/de_DE/, async (route) => {
      await title.getByText("Leaderboard").waitFor();
      await (isLost ? route.abort() : route.continue());
      isLost = false;
    });
    await page.goto(`${inject("address")}/ranking`);
    await title.getByText("Bestenliste").waitFor();
    phone.errors.length = 0;
  },
);
