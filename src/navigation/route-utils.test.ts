import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { Injector } from "../base/injector";
import type { AppLifecycle } from "../device/app-lifecycle";
import { LifecycleStore } from "./lifecycle-store";
import { openLate } from "./open-late";
import { RoutePath } from "./route-path";
import { RouteStore } from "./route-store";
import { RouteUtils } from "./route-utils";

function setUp() {
  const screens: string[] = [];
  const reportError = vi.fn();
  const tellMissing = vi.fn();
  const clock = new ManualClock();
  const store = new RouteStore(clock, (name) => screens.push(name), tellMissing);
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
  return { clock, store, pages, screens, reportError, tellMissing, opened };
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

test("what is closed for something new stays in sight until that stands over it", () => {
  const { clock, store } = setUp();
  const shown = () => store.shown.map(({ request }) => request.content);
  void store.push(dialog);
  store.pop();
  void store.push({ ...dialog, content: "video" });
  clock.wind(5000);
  expect([store.stack.length, shown()]).toEqual([2, ["home", "menu", "video"]]);
  store.top?.settle();
  clock.wind(99);
  expect(shown()).toEqual(["home", "menu", "video"]);
  clock.wind(1);
  expect(shown()).toEqual(["home", "video"]);
  // Nothing comes in its place.
  store.pop();
  clock.wind(100);
  expect(shown()).toEqual(["home"]);
});

test("one veil lies over a page: it stays from dialog to dialog, and until another page stands", () => {
  const { clock, store, pages } = setUp();
  void pages.push("/game");
  const game = store.top;
  const veil = () => game && store.dialogOver(game)?.request.content;
  const open = (content: string) => {
    void store.push({ ...dialog, content });
    return () => store.top?.arrive();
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
  store.top?.settle();
  clock.wind(100);
  look();
  expect(seen).toEqual([undefined, "revive", "revive", "result", "video", "result", "result", undefined]);
});

test("a page is in front while the player sees it, with nothing on top", () => {
  const { store, pages } = setUp();
  const app = { state: "resumed" } as AppLifecycle;
  void pages.push("/game");
  const game = new LifecycleStore(store, app, "/game");
  expect(game.isInFront).toBe(true);
  void store.push(dialog);
  expect(game.isInFront).toBe(false);
  store.pop();
  expect(game.isInFront).toBe(true);
  app.state = "paused";
  expect(game.isInFront).toBe(false);
  app.state = "resumed";

  void pages.push("/game");
  expect(game.isInFront).toBe(false);
  expect(game.isClosed).toBe(true);
  expect(new LifecycleStore(store, app, "/game").isInFront).toBe(true);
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

test("nobody waits for ever for what they have asked for, nor meets it when it comes after all", async () => {
  const { clock, store, tellMissing } = setUp();
  store.top?.arrive();
  const open = vi.fn();
  await store.openWhenReady(Promise.resolve(), () => {});
  clock.wind(20_000);
  expect(tellMissing).not.toHaveBeenCalled();
  let finish = () => {};
  const coming = new Promise<void>((resolve) => {
    finish = resolve;
  });
  const opened = store.openWhenReady(coming, open);
  clock.wind(19_999);
  expect(store.isComing).toBe(true);
  clock.wind(1);
  await expect(opened).rejects.toThrow();
  expect(tellMissing).toHaveBeenCalledOnce();
  finish();
  await coming;
  expect([store.isComing, open.mock.calls]).toEqual([false, []]);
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
