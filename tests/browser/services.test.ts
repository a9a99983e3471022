import type { Page } from "playwright-core";
import { expect, inject, onTestFinished, test, vi } from "vitest";
import { buildGame } from "./build-game";
import { Phone } from "./phone";

const settings = {
  VITE_POLICY_SITE: "https://policies.example",
  VITE_REMOTE_CONFIG: "firebase",
  VITE_FIREBASE: JSON.stringify({
    apiKey: "made-up",
    projectId: "made-up",
    appId: "1:123456789012:web:0123456789abcdef012345",
    messagingSenderId: "123456789012",
    measurementId: "G-MADEUP",
  }),
};

/** What the services answer, by the end of the address. */
const answers: Readonly<Record<string, unknown>> = {
  webConfig: { measurementId: "G-MADEUP", appId: "1:123456789012:web:0123456789abcdef012345" },
  installations: {
    fid: "made-up",
    refreshToken: "made-up",
    authToken: { token: "made-up", expiresIn: "604800s" },
  },
  "firebase:fetch": { state: "UPDATE", templateVersion: "1", entries: { note: "from outside" } },
};

/** Answers in place of the outside, and notes who was asked. */
async function catchRequests(page: Page): Promise<string[]> {
  const asked: string[] = [];
  await page.route(
    (address) => address.hostname !== "localhost",
    async (route) => {
      const { hostname, pathname } = new URL(route.request().url());
      asked.push(hostname);
      const answer = Object.entries(answers).find(([end]) => pathname.endsWith(end))?.[1];
      await route.fulfill({
        headers: {
          etag: "made-up",
          "access-control-allow-origin": "*",
          "access-control-allow-headers": "*",
          "access-control-expose-headers": "etag",
        },
        contentType: answer ? "application/json" : "text/javascript",
        body: answer ? JSON.stringify(answer) : "",
      });
    },
  );
  return asked;
}

test("outside services learn nothing before the player agrees, and then what has happened", async () => {
  const { address, close } = await buildGame(settings);
  onTestFinished(close);
  const page = await new Phone().open("about:blank");
  const asked = await catchRequests(page);
  await page.goto(`${address}/settings`);
  await page.getByText(/^Version/).waitFor();
  await page.goBack();
  const notice = page.getByRole("button", { name: "I Know" });
  await notice.waitFor();
  expect(asked).toEqual([]);

  await notice.click();
  await vi.waitFor(() => expect(asked).toContain("firebaseremoteconfig.googleapis.com"), 20_000);
  const reported = () =>
    page.evaluate(() =>
      ((globalThis as { dataLayer?: Iterable<unknown>[] }).dataLayer ?? [])
        .filter(([kind]) => kind === "event")
        .map(([, name]) => name),
    );
  await vi.waitFor(async () => expect(await reported()).toContain("privacy_dialog_ok"), 20_000);
  const events = await reported();
  expect(events.indexOf("screen_view")).toBeLessThan(events.indexOf("privacy_dialog_ok"));
  expect(new Set(asked)).toContain("www.googletagmanager.com");
  await vi.waitFor(
    async () => expect(await page.evaluate(() => JSON.stringify(localStorage))).toContain("from outside"),
    20_000,
  );
});

test("without accounts the game talks to its own site alone", async () => {
  const page = await new Phone().open("about:blank");
  const asked = await catchRequests(page);
  await page.goto(`${inject("address")}/endless`);
  await page.locator(".game-canvas").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
  await page.waitForTimeout(1000);
  expect(asked).toEqual([]);
});
