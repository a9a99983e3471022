import { observable } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { Injector } from "../base/injector";
import type { AppLifecycle } from "../device/app-lifecycle";
import { LifecycleStore } from "./lifecycle-store";
import { openLate } from "./open-late";
import { RoutePath } from "./route-path";
import { type RouteEntry, RouteStore } from "./route-store";
import { RouteUtils } from "./route-utils";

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
  void pages.dispatchUri(link);
  await vi.waitFor(() => expect(opened()).toEqual(page ? ["home", page] : ["home"]));
});

test("an unreadable link is reported and opens nothing", async () => {
  const { pages, opened, reportError } = setUp();
  await pages.dispatchUri("/day/%E0%A4%A");
  expect(reportError).toHaveBeenCalledOnce();
  expect(opened()).toEqual(["home"]);
});

test("a page that is open already makes room for the new one, with all that lies on it", async () => {
  const { store, pages, opened, screens } = setUp();
  const first = pages.push("/game");
  void store.push(dialog);
  void store.push({ ...dialog, name: "" });
  void pages.push("/day/20240305");
  void pages.push("/game?first=true");
  await first;
  expect(opened()).toEqual(["home", "game true"]);
  void pages.push("/");
  expect(opened()).toEqual(["home"]);
  expect(screens).toEqual(["/", "/game", "Dialog_menu", "/day/20240305", "/game", "/"]);
});

test("from the tap to a dialog that can be used, and back", () => {
  const { app, clock, store } = setUp();
  const [home] = store.stack;
  if (home) store.arrive(home);
  const states: unknown[] = [];
  const note = () => {
    const { front, inUse, isComing, shown } = store;
    const name = (entry: RouteEntry | undefined) => entry?.request.content;
    states.push([shown.at(-1)?.phase, name(front), name(inUse), isComing]);
  };
  note();
  void store.push(dialog);
  const { top: menu } = store;
  note();
  menu?.reach("arriving");
  note();
  if (menu) store.arrive(menu);
  note();
  clock.wind(150);
  menu?.reach("open");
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
  expect(states).toEqual([
    ["open", "home", "home", false],
    ["waiting", undefined, undefined, true],
    ["arriving", undefined, undefined, true],
    ["entering", "menu", undefined, false],
    ["open", "menu", undefined, false],
    ["open", "menu", "menu", false],
    ["open", undefined, "menu", false],
    ["leaving", "home", undefined, false],
    ["open", "home", "home", false],
  ]);
});

test("what comes by itself takes no tap before it can be seen, and waits for a player who goes on meanwhile", () => {
  const { clock, store, pages, opened } = setUp();
  const [home] = store.stack;
  if (home) store.arrive(home);
  void store.push({ ...dialog, isUnasked: true });
  const greeting = store.shown.at(-1);
  expect([store.front, store.inUse, store.isComing]).toEqual([home, home, false]);
  void pages.push("/game");
  if (greeting) store.arrive(greeting);
  expect(opened()).toEqual(["home", "menu", "game undefined"]);
  pages.pop();
  greeting?.reach("open");
  clock.wind(300);
  expect(store.inUse).toBe(greeting);
});

test("what is closed for something new stays until that stands over it, and what nobody has seen goes at once", () => {
  const { clock, store, pages } = setUp();
  const shown = () => store.shown.map(({ request, phase }) => `${request.content} ${phase}`);
  const open = () => store.top?.reach("open");
  open();
  void pages.push("/game");
  open();
  void pages.push("/game?first=true");
  clock.wind(5000);
  expect(shown()).toEqual(["home open", "game undefined closed", "game true waiting"]);
  open();
  clock.wind(350);
  expect(shown()).toEqual(["home open", "game true open"]);

  void store.push(dialog);
  open();
  store.pop();
  void store.push({ ...dialog, content: "video" });
  clock.wind(5000);
  expect(shown().slice(2)).toEqual(["menu leaving", "video waiting"]);
  store.pop();
  expect(shown()).toEqual(["home open", "game true open"]);
});

test("one veil lies over a page: it stays from dialog to dialog, and until another page stands", () => {
  const { clock, store, pages } = setUp();
  void pages.push("/game");
  const game = store.top;
  const veil = () => game && store.dialogOver(game)?.request.content;
  const open = (content: string) => {
    void store.push({ ...dialog, content });
    return () => store.top?.reach("entering");
  };
  const seen: unknown[] = [];
  const look = () => void seen.push(veil());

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
  store.top?.reach("open");
  clock.wind(100);
  look();
  expect(seen).toEqual([undefined, "revive", "revive", "result", "video", "result", "result", undefined]);
});

test("a page is in front while the player sees it, with nothing on top", () => {
  const { app, store, pages } = setUp();
  const openGame = () => {
    void pages.push("/game");
    store.top?.reach("open");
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
  expect([game.isInFront, game.isClosed, next.isInFront]).toEqual([false, true, true]);
});

test("a dialog whose code comes late opens only where it was asked for", async () => {
  const { store, pages } = setUp();
  Injector.singleton(RouteStore, store);
  const open = vi.fn(async () => {});
  await openLate(Promise.resolve(), open);
  expect(open).toHaveBeenCalledOnce();
  const late = openLate(Promise.resolve(), open);
  void pages.push("/game");
  await late;
  expect(open).toHaveBeenCalledOnce();
});

test("the player waits for what they have asked for as long as they are still there", async () => {
  const { store, pages } = setUp();
  store.top?.reach("open");
  const states: boolean[][] = [];
  const look = () => states.push([store.isComing, store.isAwaited]);
  look();
  let fail = () => {};
  const coming = new Promise<void>((_, reject) => {
    fail = reject;
  });
  const opened = store.openWhenReady(coming, () => {});
  look();
  void pages.push("/game");
  store.top?.reach("open");
  look();
  fail();
  await opened.catch(look);
  expect(states).toEqual([
    [false, false],
    [true, true],
    [true, false],
    [false, false],
  ]);
});

test("back closes what is on top, unless it refuses, and never the last page", () => {
  const { store, pages, opened } = setUp();
  void pages.push("/game");
  let mayPop = false;
  void store.push({ ...dialog, mayPop: () => mayPop });
  expect(store.popIfAllowed()).toBe(false);
  mayPop = true;
  expect([store.popIfAllowed(), store.popIfAllowed(), store.popIfAllowed()]).toEqual([true, true, false]);
  pages.pop();
  expect(opened()).toEqual(["home"]);
});
