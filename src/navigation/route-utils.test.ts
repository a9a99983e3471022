/*
 * Drives a `RouteStore` through `RouteUtils` or directly, then compares its stack, phases and
 * flags with expected lists. Transitions pass when a test winds the manual clock, and pages and
 * dialogs become visible when it calls `show` or `advanceTo`. Promises from `push` mostly stay
 * unawaited, because they last until the route closes.
 */
import { observable } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { Injector } from "../base/injector";
import type { AppLifecycle } from "../device/app-lifecycle";
import { LifecycleStore } from "./lifecycle-store";
import { openIfStillHere } from "./open-if-still-here";
import { RoutePath } from "./route-path";
import { type RouteEntry, RouteStore } from "./route-store";
import { RouteUtils } from "./route-utils";

/**
 * Home is on the stack before this returns: with nothing to load, the first `push` runs through
 * `open` synchronously. `screens` collects the names that the store reports, and `opened` lists
 * contents from the bottom up.
 */
function setUp() {
  const screens: string[] = [];
  const reportError = vi.fn();
  const clock = new ManualClock();
  const app = observable({ isSeen: true });
  const store = new RouteStore(clock, app, (name) => screens.push(name));
  const pages = new RouteUtils(
    [
      { path: new RoutePath("/"), page: () => "home" },
      { path: new RoutePath("/game"), page: (parameters) => `game ${parameters.get("first")}` },
      { path: new RoutePath("/day", "date"), page: (parameters) => `day ${parameters.get("date")}` },
      { path: new RoutePath("/guide"), page: () => "guide", acceptsLink: async () => false },
      {
        path: new RoutePath("/web"),
        page: (parameters) => parameters.get("url"),
        // The `&b=2` belongs to the address only because the link encodes it; unencoded, it would
        // be a parameter of its own.
        acceptsLink: (parameters) => parameters.get("url") === "https://policy.example/?a=1&b=2",
      },
    ],
    store,
    reportError,
  );
  const opened = () => store.stack.map(({ request }) => request.content);
  void pages.push("/");
  return { app, clock, store, pages, screens, reportError, opened };
}

const dialog = {
  name: "Dialog_menu",
  content: "menu",
  transition: { name: "fade", milliseconds: 150 },
  barrier: { colour: 0, dismissible: false },
} as const;

test.each([
  ["https://play.example/game?first=true&first=false#top", "game true"],
  ["app://open/game", "game undefined"],
  ["https://play.example//x/game", undefined],
  ["https://play.example//game", "game undefined"],
  ["/day/20240305", "day 20240305"],
  ["/day", undefined],
  ["/day/20240305/more", undefined],
  ["/nowhere", undefined],
  ["/guide", undefined],
  [`/web?url=${encodeURIComponent("https://policy.example/?a=1&b=2")}`, "https://policy.example/?a=1&b=2"],
  ["/web?url=javascript:alert()", undefined],
])("the link %s opens %s", async (link, page) => {
  const { pages, opened } = setUp();
  // Once a page opens, this promise lasts until that page closes, so the test polls the stack
  // instead of awaiting it.
  void pages.dispatchUri(link);
  await vi.waitFor(() => expect(opened()).toEqual(page ? ["home", page] : ["home"]));
});

test("an unreadable link is reported and opens nothing", async () => {
  const { pages, opened, reportError } = setUp();
  // `%A` lacks its second hexadecimal digit. `new URL` accepts that, so the error arises while the
  // routes are matched, inside the `try` of `dispatchUri`.
  await pages.dispatchUri("/day/%E0%A4%A");
  expect(reportError).toHaveBeenCalledOnce();
  expect(opened()).toEqual(["home"]);
});

test("opening a page again replaces the open one and everything on top of it", async () => {
  const { store, pages, opened, screens } = setUp();
  const first = pages.push("/game");
  void store.push(dialog);
  void store.push({ ...dialog, name: "" });
  void pages.push("/day/20240305");
  void pages.push("/game?first=true");
  // Resolves because the second `/game` closed the first; if that entry stayed open, the test
  // would hang here.
  await first;
  expect(opened()).toEqual(["home", "game true"]);
  void pages.push("/");
  expect(opened()).toEqual(["home"]);
  // Names carry no query, so both games appear as `/game`. The last `/` comes from returning to
  // the home entry, which isn't pushed again.
  expect(screens).toEqual(["/", "/game", "Dialog_menu", "/day/20240305", "/game", "/"]);
});

test("a dialog goes from the tap to taking taps itself, and back", () => {
  const { app, clock, store } = setUp();
  const [home] = store.stack;
  if (home) store.show(home);
  const states: unknown[] = [];
  const note = () => {
    const { front, interactive, isLoading, rendered } = store;
    const name = (entry: RouteEntry | undefined) => entry?.request.content;
    states.push([rendered.at(-1)?.phase, name(front), name(interactive), isLoading]);
  };
  note();
  void store.push(dialog);
  const { top: menu } = store;
  note();
  menu?.advanceTo("loading");
  note();
  if (menu) store.show(menu);
  note();
  clock.wind(150);
  // Being open isn't enough to take taps: the fifth state still has no interactive route, and the
  // sixth, 150 milliseconds later, names the menu.
  menu?.advanceTo("open");
  note();
  clock.wind(150);
  note();
  app.isSeen = false;
  note();
  app.isSeen = true;
  store.pop();
  note();
  clock.wind(300);
  note();
  // From the request until the menu enters, home takes no taps, so a second tap can't open
  // something else. When the app is unseen, nothing is in front, yet the menu stays interactive.
  // After `pop`, home is in front at once but not yet interactive.
  expect(states).toEqual([
    ["open", "home", "home", false],
    ["requested", undefined, undefined, true],
    ["loading", undefined, undefined, true],
    ["entering", "menu", undefined, false],
    ["open", "menu", undefined, false],
    ["open", "menu", "menu", false],
    ["open", undefined, "menu", false],
    ["leaving", "home", undefined, false],
    ["open", "home", "home", false],
  ]);
});

test("a dialog that opens by itself takes no taps before it is visible, and stays below a page that the player opens meanwhile", () => {
  const { clock, store, pages, opened } = setUp();
  const [home] = store.stack;
  if (home) store.show(home);
  void store.push({ ...dialog, opensByItself: true });
  const greeting = store.rendered.at(-1);
  expect([store.front, store.interactive, store.isLoading]).toEqual([home, home, false]);
  void pages.push("/game");
  // The dialog becomes visible after the page was pushed, yet keeps its place in the stack; moving
  // it up would cover the game.
  if (greeting) store.show(greeting);
  expect(opened()).toEqual(["home", "menu", "game undefined"]);
  pages.pop();
  greeting?.advanceTo("open");
  clock.wind(300);
  expect(store.interactive).toBe(greeting);
});

test("a replaced route stays visible until the new one is open, and one that was never visible is removed at once", () => {
  const { clock, store, pages } = setUp();
  const shown = () => store.rendered.map(({ request, phase }) => `${request.content} ${phase}`);
  const open = () => store.top?.advanceTo("open");
  open();
  void pages.push("/game");
  open();
  void pages.push("/game?first=true");
  // Far longer than the page transition of 350 milliseconds, so it is the new page's phase, not
  // time, that keeps the old one rendered.
  clock.wind(5000);
  expect(shown()).toEqual(["home open", "game undefined closed", "game true requested"]);
  open();
  clock.wind(350);
  expect(shown()).toEqual(["home open", "game true open"]);

  void store.push(dialog);
  open();
  store.pop();
  void store.push({ ...dialog, content: "video" });
  clock.wind(5000);
  expect(shown().slice(2)).toEqual(["menu leaving", "video requested"]);
  // The clock isn't wound after this: the video goes without a transition, and the menu that was
  // kept behind it goes too.
  store.pop();
  expect(shown()).toEqual(["home open", "game true open"]);
});

test("a page stays dark from one dialog to the next, and until another page is open", () => {
  const { clock, store, pages } = setUp();
  void pages.push("/game");
  const game = store.top;
  const darkeningDialog = () => game && store.dialogOver(game)?.request.content;
  const open = (content: string) => {
    void store.push({ ...dialog, content });
    return () => store.top?.advanceTo("entering");
  };
  const seen: unknown[] = [];
  const look = () => void seen.push(darkeningDialog());

  const arrive = open("revive");
  look();
  arrive();
  look();
  store.pop();
  const arriveNext = open("result");
  clock.wind(5000);
  look();
  arriveNext();
  look();
  open("video")();
  look();
  store.pop();
  clock.wind(100);
  look();
  store.pop();
  void pages.push("/day/20240305");
  clock.wind(5000);
  look();
  store.top?.advanceTo("open");
  clock.wind(100);
  look();
  // The third look still finds `revive` long after its `pop`, since `result` isn't visible yet.
  // The sixth finds `result` again while the video closes, and the seventh keeps it because the
  // day page hasn't opened.
  expect(seen).toEqual([undefined, "revive", "revive", "result", "video", "result", "result", undefined]);
});

test("a page is in front while the player sees it with nothing on top", () => {
  const { app, store, pages } = setUp();
  const openGame = () => {
    void pages.push("/game");
    store.top?.advanceTo("open");
    return new LifecycleStore(store, {} as AppLifecycle, "/game");
  };
  const game = openGame();
  expect(game.isInFront).toBe(true);
  void store.push(dialog);
  expect(game.isInFront).toBe(false);
  store.pop();
  expect(game.isInFront).toBe(true);
  app.isSeen = false;
  expect(game.isInFront).toBe(false);
  app.isSeen = true;

  const next = openGame();
  // Both stores were made for the same path, but the first follows its own entry, which the second
  // `/game` replaced.
  expect([game.isInFront, game.isClosed, next.isInFront]).toEqual([false, true, true]);
});

test("a dialog whose code loads slowly opens only if the player is still there", async () => {
  const { store, pages } = setUp();
  Injector.singleton(RouteStore, store);
  const open = vi.fn(async () => {});
  await openIfStillHere(Promise.resolve(), open);
  expect(open).toHaveBeenCalledOnce();
  const opened = openIfStillHere(Promise.resolve(), open);
  // Runs before any promise callback can, so the player has already left when the load is seen to
  // end. The count below therefore stays at one.
  void pages.push("/game");
  await opened;
  expect(open).toHaveBeenCalledOnce();
});

test("the player no longer waits for a page after opening another one", async () => {
  const { store, pages } = setUp();
  store.top?.advanceTo("open");
  const states: boolean[][] = [];
  const look = () => states.push([store.isLoading, store.isPlayerWaiting]);
  look();
  let fail = () => {};
  const loading = new Promise<void>((_, reject) => {
    fail = reject;
  });
  const opened = store.openWhenReady(loading, () => {});
  look();
  void pages.push("/game");
  store.top?.advanceTo("open");
  look();
  fail();
  // The failed load rejects `opened`, and `look` runs as its handler. Without a rejection, the
  // fourth state would be missing.
  await opened.catch(look);
  expect(states).toEqual([
    [false, false],
    [true, true],
    [true, false],
    [false, false],
  ]);
});

test("going back closes the top route unless it refuses, and never the last page", () => {
  const { store, pages, opened } = setUp();
  void pages.push("/game");
  let mayPop = false;
  void store.push({ ...dialog, mayPop: () => mayPop });
  expect(store.popIfAllowed()).toBe(false);
  mayPop = true;
  // Closes the dialog, then the game; the third attempt finds home alone and is refused.
  expect([store.popIfAllowed(), store.popIfAllowed(), store.popIfAllowed()]).toEqual([true, true, false]);
  pages.pop();
  expect(opened()).toEqual(["home"]);
});
