/*
 * Runs the game in a browser against made-up outside services and checks what is sent to them, and
 * when. One deployment with those services switched on is shared by most tests; the test without
 * services uses the injected address instead. Requests to other hosts are answered from a small
 * table and their hosts collected in a list, so tests open a blank page, install the catcher, and
 * only then load the game. The last two tests don't need the catcher: they answer with small
 * policy pages and check where links and the way back lead.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { gameWith } from "./deployments";
import { Phone } from "./phone";

const { address } = await gameWith({
  VITE_POLICY_SITE: "https://policies.example",
  VITE_REMOTE_CONFIG: "firebase",
  VITE_FIREBASE: JSON.stringify({
    apiKey: "made-up",
    projectId: "made-up",
    appId: "1:123456789012:web:0123456789abcdef012345",
    messagingSenderId: "123456789012",
    measurementId: "G-MADEUP",
  }),
  VITE_PUSH_KEY: "bWFkZS11cA",
});

/** The services' answers, by the end of the URL. */
const answers: Readonly<Record<string, unknown>> = {
  webConfig: { measurementId: "G-MADEUP", appId: "1:123456789012:web:0123456789abcdef012345" },
  installations: {
    fid: "made-up",
    refreshToken: "made-up",
    authToken: { token: "made-up", expiresIn: "604800s" },
  },
  registrations: { token: "made-up push token" },
  "firebase:fetch": { state: "UPDATE", templateVersion: "1", entries: { note: "from outside" } },
};

/** Opens home for a player who hasn't accepted the policies yet. */
async function openHome(page: Page): Promise<void> {
  // The browser was on a blank page before, so going back from settings reaches home only because
  // the game puts home beneath it.
  await page.goto(`${address}/settings`);
  await page.getByText(/^Version/).waitFor();
  await page.goBack();
  await page.getByRole("button", { name: "I Know" }).waitFor();
}

const agree = (page: Page) => page.getByRole("button", { name: "I Know" }).click();

/** Answers all requests to other sites, and records their hosts. */
async function catchRequests(page: Page): Promise<string[]> {
  // Callers get this very array while the route keeps adding to it, so a test can look at it again
  // later. A host appears once for each request.
  const asked: string[] = [];
  await page.route(
    (address) => address.hostname !== "localhost",
    async (route) => {
      const { hostname, pathname } = new URL(route.request().url());
      asked.push(hostname);
      // The first key that ends the path wins: a path ending in "/installations" gets the answer
      // with `fid`. A path that matches no key, such as that of a script, leaves this undefined
      // and gets an empty script below.
      const answer = Object.entries(answers).find(([end]) => pathname.endsWith(end))?.[1];
      // The page has another origin than these services, so the browser would withhold the answers
      // without the CORS headers. The etag has to be exposed by name, or scripts couldn't read it.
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

/** The events that analytics has received. */
const reportedTo = (page: Page) =>
  page.evaluate(() =>
    ((globalThis as { dataLayer?: Iterable<unknown>[] }).dataLayer ?? [])
      .filter(([kind]) => kind === "event")
      .map(([, name]) => name),
  );

test("outside services get no data before the player agrees, and then also earlier events", async () => {
  const page = await new Phone().open("about:blank");
  const asked = await catchRequests(page);
  await openHome(page);
  // The consent button is visible by now, so this covers whatever the game requests while it
  // starts and shows two pages.
  expect(asked).toEqual([]);

  await agree(page);
  await expect.poll(() => asked).toContain("firebaseremoteconfig.googleapis.com");
  await expect.poll(() => reportedTo(page)).toContain("privacy_dialog_ok");
  const events = await reportedTo(page);
  // The screen view happened before the player agreed. Finding it ahead of the consent event shows
  // that it was kept and sent later, in the original order.
  expect(events.indexOf("screen_view")).toBeLessThan(events.indexOf("privacy_dialog_ok"));
  expect(new Set(asked)).toContain("www.googletagmanager.com");
  // This text comes from the `firebase:fetch` answer, so it shows that the fetched settings were
  // not only requested but also stored.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain("from outside");
});

test("players who agree get push messages, which open their page", async () => {
  // Push messages are received by a service worker, so this test has to let the page register one.
  const page = await new Phone({ serviceWorkers: "allow" }).open("about:blank");
  const context = page.context();
  await context.grantPermissions(["notifications"], { origin: address });
  const asked = await catchRequests(page);
  const devices: string[] = [];
  // Stands in for the game's own server and notes the device token in each request. A request
  // without a body adds undefined, which doesn't disturb the check below.
  await page.route(/\/api\/v1\//, async (route) => {
    devices.push(route.request().postDataJSON()?.deviceToken);
    await route.fulfill({ json: { data: { uid: "player", token: "made-up" } } });
  });
  // Subscribing needs the browser vendor's server. And older headless browsers always report that notifications are
  // denied.
  await page.addInitScript(() => {
    // The init script runs before the game's own scripts, so they already see the replaced
    // permission and `subscribe`.
    Object.defineProperty(Notification, "permission", { get: () => "granted" });
    PushManager.prototype.subscribe = async () =>
      ({
        endpoint: "https://push.example/1",
        // Whichever key is asked for, a buffer of 16 bytes is enough here, because the
        // registration that receives it is answered by the catcher.
        getKey: () => new ArrayBuffer(16),
      }) as unknown as PushSubscription;
  });
  await openHome(page);
  await agree(page);
  // The service worker stores the whole game first, so this takes a while.
  await expect.poll(() => devices).toContain("made-up push token");
  // The token in `devices` comes from the `registrations` answer, so it has travelled from there
  // through the page to the game's server. This confirms the host that was asked for it.
  expect(asked).toContain("fcmregistrations.googleapis.com");

  const [worker] = context.serviceWorkers();
  /** Sends the worker an event that normally comes from the push service or a notification. */
  const send = (name: string, uri: string) =>
    worker?.evaluate(
      ([name, data]) => {
        // One object serves both kinds of event: a push handler reads `data.json()`, which gives
        // `{ data: { uri } }`, and a click handler reads `notification.data`, which is `{ uri }`.
        const event = {
          data: { json: () => ({ data }) },
          notification: { data, close() {} },
          // A plain `Event` lacks this method, so a handler that calls it would throw.
          waitUntil() {},
        };
        // Dispatching doesn't wait for what the handlers start, so the test has to wait for the
        // effects in the page.
        globalThis.dispatchEvent(Object.assign(new Event(name), event));
      },
      [name, { uri }] as const,
    );
  await send("push", "/ranking");
  await expect.poll(() => reportedTo(page)).toContain("push_receive");
  await send("notificationclick", "/debug");
  await send("notificationclick", "/theme");
  await page.waitForURL("**/theme");
  // Two notifications were clicked in a row. If the first had left its page in the history, going
  // back from the theme page would lead to "/debug" instead of home.
  await page.goBack();
  expect(new URL(page.url()).pathname).toBe("/");
});

test("without services, the game only sends requests to its own site", async () => {
  const page = await new Phone().open("about:blank");
  const asked = await catchRequests(page);
  await page.goto(`${inject("address")}/endless`);
  await page.locator(".game-canvas").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
  // Nothing signals that a request was not made, so late ones get a second to turn up.
  await page.waitForTimeout(1000);
  expect(asked).toEqual([]);
});

test("links in the policies open in the browser, and the policy stays open", async () => {
  const phone = new Phone();
  const page = await phone.open(`${address}/settings`);
  const elsewhere = "https://elsewhere.example/";
  // The route belongs to the context rather than the page, so it also answers in the tabs that the
  // links open.
  await page.context().route(/^https:/, (route) =>
    route.fulfill({
      contentType: "text/html",
      body: `<a href="${elsewhere}">here</a> <a href="${elsewhere}" target="_blank">there</a>`,
    }),
  );
  await page.getByRole("button", { name: "Privacy Policy" }).click();
  // One link has a target and the other has none, yet both must open a new page. Following "here"
  // again shows that the policy is still in place after the others.
  for (const name of ["here", "there", "here"]) {
    // Start waiting before the tap, or the new page could open unnoticed. The name must match
    // exactly because "there" contains "here".
    const opening = page.context().waitForEvent("page");
    await page.frameLocator(".route:not([inert]) iframe").getByRole("link", { name, exact: true }).click();
    const opened = await opening;
    await opened.waitForURL(elsewhere);
    // Bring the policy back to the front: in the background it may take no taps.
    await opened.close();
  }
  // Browsers log what they block.
  phone.errors.length = 0;
});

test("going back once leaves a policy, however many of its own links were followed", async () => {
  const page = await new Phone().open(`${address}/settings`);
  await page.context().route(/^https:/, (route) =>
    route.fulfill({
      contentType: "text/html",
      body: `<h1>${route.request().url()}</h1> <a href="more/">more</a> <a href="#end">end</a>`,
    }),
  );
  const policy = page.frameLocator(".route:not([inert]) iframe");
  // The browser's way back and the button in the app bar must both leave the policy in a single
  // step.
  const leaveBy = [() => page.goBack(), () => page.locator(".h5 .app-bar button").click()];
  for (const leave of leaveBy) {
    await page.getByRole("button", { name: "Privacy Policy" }).click();
    // Both "more" links are relative, so the second one leads to "more/more/". The "end" links
    // only change the fragment, which loads nothing but still adds to the history. One step back
    // has to pass over all four entries.
    for (const name of ["end", "more", "more", "end"]) await policy.getByRole("link", { name }).click();
    await policy.getByRole("heading", { name: "more/more" }).waitFor();
    // The page checks the history from time to time.
    await page.evaluate(() => new Promise((looked) => setTimeout(looked, 300)));
    await leave();
    await page.locator(".h5").waitFor({ state: "detached" });
    await expect.poll(() => page.url()).toBe(`${address}/settings`);
  }
  // A reload shows the same page again.
  await page.reload();
  await page.getByText(/^Version/).waitFor();
  // The entry beneath settings must still be home, even after two visits to the policy and a
  // reload.
  await page.goBack();
  await page.getByRole("button", { name: "I Know" }).waitFor();
});
