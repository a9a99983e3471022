import { expect, inject, test } from "vitest";
import { Phone } from "./phone";

test("an address opens its page over home, and the back button leads there and out", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless?from=elsewhere");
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

test("once opened, the game starts without a network", async () => {
  const phone = new Phone();
  const page = await phone.open();
  await page.evaluate(async () => (await navigator.serviceWorker.ready).active?.state);
  await page.waitForFunction(
    async () => (await caches.open("files").then((cache) => cache.keys())).length > 50,
  );
  await page.waitForFunction(async () => navigator.serviceWorker.controller?.state === "activated");
  await page.context().setOffline(true);
  await page.goto(`${inject("address")}/endless`);
  await page.locator(".game-canvas").waitFor();
});
