/*
 * Runs the push worker's source in a made-up browser, and checks what it shows, posts and opens.
 * The source is read as text and evaluated as the body of a function, whose parameters take the
 * place of the worker's globals. That registers the worker's listeners, and the tests then send
 * them events and wait for their work to end before they look at the mocks.
 */
import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";

const code = readFileSync(new URL("push-worker.js", import.meta.url), "utf8");
const site = "https://play.example";

/** The worker of a browser in which the game is open on these pages, by their visibility. */
function setUp({ pages = [] as string[], userAgent = "Chrome/120.0 Safari/537.36" } = {}) {
  // The worker's own addEventListener calls fill this while its code runs, so both handlers are
  // there before setUp returns.
  const listeners = new Map<string, (event: object) => void>();
  const windows = pages.map((visibilityState) => ({ visibilityState, postMessage: vi.fn(), focus: vi.fn() }));
  const showNotification = vi.fn();
  const openWindow = vi.fn();
  const self = {
    location: new URL(`${site}/service-worker.js`),
    addEventListener: (name: string, listener: () => void) => listeners.set(name, listener),
    clients: { matchAll: async () => windows, openWindow },
    registration: { showNotification },
  };
  new Function("self", "navigator", code)(self, { userAgent });
  const tell = async (name: string, event: object) => {
    // The handlers call waitUntil at once, so this holds their promise by the time it is awaited.
    // An error in the worker thus fails the test.
    let work: unknown;
    const waitUntil = (promise: unknown) => {
      work = promise;
    };
    listeners.get(name)?.({ ...event, waitUntil });
    await work;
  };
  return {
    windows,
    showNotification,
    openWindow,
    receive: (message: object) => tell("push", { data: { json: () => message } }),
    tap: (data: object) => tell("notificationclick", { notification: { data, close() {} } }),
  };
}

const message = {
  fcmMessageId: "1",
  notification: { title: "A new week", body: "The plants are thirsty" },
  data: { uri: "/activity-progress", cmd: "week" },
};

test.each([
  { pages: [], isShown: true },
  { pages: ["hidden"], isShown: true },
  { pages: ["hidden", "visible", "visible"], isShown: false },
  { pages: ["visible"], userAgent: "Version/17.0 Safari/605.1.15", isShown: true },
])("with $pages pages in $userAgent, a message is shown: $isShown", async ({ isShown, ...browser }) => {
  const { windows, showNotification, receive } = setUp(browser);
  await receive(message);
  const { title, body } = message.notification;
  const shown = [[title, { body, icon: "/icons/icon-192.png", data: message.data }]];
  expect(showNotification.mock.calls).toEqual(isShown ? shown : []);
  // Joins the calls of all windows. With one hidden and two visible pages, a message to both
  // visible ones would give two entries instead of one.
  const received = windows.flatMap(({ postMessage }) => postMessage.mock.calls);
  const isReceived = browser.pages.includes("visible");
  expect(received).toEqual(
    isReceived ? [[{ ...message, isFirebaseMessaging: true, messageType: "push-received" }]] : [],
  );
});

test("tapping a message focuses the open game, and passes on the message's data", async () => {
  const { windows, openWindow, tap } = setUp({ pages: ["hidden", "hidden"] });
  await tap(message.data);
  // Both pages are hidden, and only the first in the list hears of the tap.
  expect(windows.map(({ postMessage }) => postMessage.mock.calls)).toEqual([
    [[{ tapped: message.data }]],
    [],
  ]);
  expect(windows[0]?.focus).toHaveBeenCalledOnce();
  expect(openWindow).not.toHaveBeenCalled();
});

test.each([
  ["/ranking?from=push", "/ranking?from=push"],
  ["app://open/task", "/task"],
  ["https://other.example/task", "/task"],
  ["//other.example/task", "/task"],
  ["https://other.example//other.example/task", "//other.example/task"],
  ["javascript:alert()", "/alert()"],
  ["x:.other.example", "/.other.example"],
  ["https://", "/"],
  [undefined, "/"],
])("a message with the address %s opens %s on the game's own site", async (uri, path) => {
  const { openWindow, tap } = setUp();
  await tap({ uri });
  // The last call is an array with one URL object, which String turns into the plain address.
  expect(String(openWindow.mock.lastCall)).toBe(site + path);
});
