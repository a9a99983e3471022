/*
 * Runs `BrowserHistory` in a simulated tab, where moves and timers happen only when a test asks
 * for them. `Tab` plays the browser: new entries take effect at once, while `go` only queues its
 * steps until `move` or `rest`. `start` adds a small app whose back handler closes the top route
 * and reports the new stack through `follow`. Index 0 belongs to another page and the bottom route
 * is at index 1, so a tab that has come to rest is normally at the index that equals the stack's
 * length.
 */
import { expect, test } from "vitest";
import { randomInt, seededRandom } from "../base/random";
import { BrowserHistory, coverFrameEntries, expectFrameEntries } from "./browser-history";

interface Entry {
  readonly state: unknown;
  readonly url: string;
}

/** A browser tab: moves through its history happen later, one after the other, new entries at once. */
class Tab extends EventTarget {
  /** If only a frame has navigated, the page's own entry is the same. */
  entries: Entry[];
  at = 1;
  /** How many entries the browser hasn't reported to the page yet. */
  untold = 0;
  /** Browsers sometimes drop a page's moves right after it has loaded. */
  dropsMoves = false;
  /**
   * Steps passed to `go` that haven't been taken yet, the oldest first.
   */
  private readonly moves: number[] = [];
  private readonly timers = new Map<number, { act: () => void; milliseconds: number }>();
  private lastTimer = 0;
  readonly history;

  constructor(url: string) {
    super();
    this.entries = [
      { state: null, url: "elsewhere" },
      { state: null, url },
    ];
    // The getters and `replaceState` below have the history object as their `this`, so they reach
    // the tab through this variable.
    const tab = this;
    this.history = {
      get length() {
        return tab.entries.length - tab.untold;
      },
      get state() {
        return structuredClone(tab.entry.state);
      },
      pushState: (state: unknown, _: string, url = this.entry.url) => this.add({ state, url }),
      // The entry is replaced within the same array, whereas `add` creates a new one. An unchanged
      // array therefore proves that nothing was pushed.
      replaceState(state: unknown, _: string, url = tab.entry.url) {
        tab.entries[tab.at] = { state, url };
      },
      go: (steps: number) => void this.moves.push(steps),
    };
  }

  get entry(): Entry {
    return this.entries[this.at] as Entry;
  }

  /** The player follows a link within a frame. */
  goOnInFrame(): void {
    this.add(this.entry);
  }

  /** Lets all pending moves happen. If they all arrive, no timeout fires. */
  rest(timeout = 1000): void {
    // The moves come first, as arriving may cancel a timer or start one. Timers shorter than the
    // limit fire next: by default the wait of 100 milliseconds does, but the timeout of 1000
    // doesn't. The last call carries out the moves that those timers have requested.
    this.move();
    for (const [timer, { act, milliseconds }] of this.timers) {
      if (milliseconds >= timeout) continue;
      this.clearTimeout(timer);
      act();
    }
    this.move();
  }

  setTimeout(act: () => void, milliseconds: number): number {
    this.lastTimer += 1;
    this.timers.set(this.lastTimer, { act, milliseconds });
    return this.lastTimer;
  }

  clearTimeout(timer: number): void {
    this.timers.delete(timer);
  }

  move(): void {
    // The queue is read anew in each round, so moves that a popstate listener adds are made in the
    // same call. A move to an index without an entry does nothing.
    for (let steps = this.moves.shift(); steps !== undefined; steps = this.moves.shift()) {
      if (this.dropsMoves || !this.entries[this.at + steps]) continue;
      const before = this.entry;
      this.at += steps;
      this.untold = 0;
      // Entries added by `goOnInFrame` are the same object as the page's own, so moving between
      // them fires no event, and the page doesn't learn of it.
      if (this.entry !== before) this.dispatchEvent(new Event("popstate"));
    }
  }

  private add(entry: Entry): void {
    this.at += 1;
    // Entries ahead of the current one are cut off: a push at index 1 of four entries keeps 0 and
    // 1, and puts the new one at 2.
    this.entries = [...this.entries.slice(0, this.at), entry];
  }
}

/** An app with a route stack, running in the tab. */
function start(tab: Tab) {
  // `asked` counts the calls of the back handler, including those that are refused.
  const app = { stack: ["/"], refuses: false, asked: 0 };
  const history = new BrowserHistory(tab as unknown as Window, () => {
    app.asked += 1;
    if (!app.refuses && app.stack.length > 1) change(app.stack.slice(0, -1));
  });
  // The history's callback uses `change` before this line, but runs only on a popstate event, when
  // `change` has long been set.
  const change = (stack: string[]) => {
    app.stack = stack;
    history.follow(stack);
  };
  return { app, change };
}

type Opened = Pick<ReturnType<typeof start>, "change"> & { tab: Tab };

test("each press of the back button closes one route, however quickly they come and whatever else is going on", () => {
  // The fixed seed makes all runs take the same walks, so a failure can be repeated.
  const random = seededRandom(1);
  for (let walk = 0; walk < 500; walk++) {
    const tab = new Tab("/page");
    const { app, change } = start(tab);
    change(["/", "/page"]);
    let presses = 0;
    for (let step = 0; step < 20; step++) {
      const action = randomInt(random, 7);
      if (action === 0) change([...app.stack, `/${step}`]);
      // A dialog.
      if (action === 5) change([...app.stack, app.stack.at(-1) ?? ""]);
      // The very last press leaves the app, as it should.
      if (action === 1 && app.stack.length - (presses - app.asked) > 1) {
        // Presses that the app hasn't been asked about yet count as closed routes: three routes
        // with two such presses leave 3 - 2 = 1, so no further press is made.
        tab.history.go(-1);
        presses += 1;
      }
      // After 0, 1 and 5 nothing is carried out, so that moves pile up across steps. 6 makes the
      // moves but fires no timers.
      if (action === 6) tab.move();
      else if (action > 1 && action < 5) tab.rest();
      if (action === 2 && app.stack.length > 1) change(app.stack.slice(0, -1));
      // Going forwards to the entry of a closed route must not open it again, nor count as a
      // press.
      if (action === 3) tab.history.go(1);
      if (action === 4) app.refuses = !app.refuses;
    }
    tab.rest();
    expect(app.asked).toBe(presses);
    // The bottom route is at index 1, so a stack of three routes ends at index 3.
    expect(tab.at).toBe(app.stack.length);
    expect(tab.entries[tab.at]?.url).toBe(app.stack.at(-1));
  }
});

test("a route that refuses to close keeps its entry", () => {
  const tab = new Tab("/");
  const { app, change } = start(tab);
  change(["/", "/game"]);
  const { entries } = tab;
  app.refuses = true;
  tab.history.go(-1);
  tab.rest();
  // The press led to index 1, and a step forwards back to 2. The array is still the same one, so
  // the route didn't get a new entry.
  expect(tab.at).toBe(2);
  expect(tab.entries).toBe(entries);
});

test.each([
  { name: "the back button", isCovered: true, close: ({ tab }: Opened) => tab.history.go(-1) },
  {
    name: "the page's own button",
    isCovered: true,
    close: ({ change }: Opened) => change(["/", "/settings"]),
  },
  { name: "a quick tap", isCovered: false, close: ({ change }: Opened) => change(["/", "/settings"]) },
  {
    name: "its own button, after a step back within the frame",
    isCovered: false,
    close({ tab, change }: Opened) {
      // This goes from index 8 to 7 without an event, so the history's length no longer shows
      // where the tab is. Closing therefore pushes an entry first: it lands at 8 and cuts the
      // length to 9, and 9 - 1 - 1 - 1 = 6 steps lead to index 2.
      tab.history.go(-1);
      tab.rest();
      change(["/", "/settings"]);
    },
  },
])("however often a frame navigates, its page closes at once, by $name", ({ isCovered, close }) => {
  const tab = new Tab("/");
  const { app, change } = start(tab);
  change(["/", "/settings", "/policy"]);
  expectFrameEntries(tab as unknown as Window);
  // "/policy" is at index 3. Five links take the tab to 8, or to 13 if each of them is covered by
  // another entry.
  for (let link = 0; link < 5; link++) {
    tab.goOnInFrame();
    if (isCovered) coverFrameEntries(tab as unknown as Window);
  }
  close({ tab, change });
  tab.rest();
  expect([app.stack, tab.at, tab.entry.url]).toEqual([["/", "/settings"], 2, "/settings"]);
  // Two presses must close two routes again, which would fail if the frame's entries were still
  // being counted.
  change(["/", "/settings", "/game"]);
  tab.history.go(-1);
  tab.history.go(-1);
  tab.rest();
  expect([app.stack, tab.at, tab.entry.url]).toEqual([["/"], 1, "/"]);
});

test("a page with an extra entry ignores a second press that comes before the browser is back", () => {
  const tab = new Tab("/");
  const { app, change } = start(tab);
  change(["/", "/lessons", "/lessons"]);
  app.refuses = true;
  const { entries } = tab;
  tab.history.go(-1);
  tab.history.go(-1);
  tab.rest();
  // The presses lead from index 3 to 1 before any step forwards is taken. Each refusal has queued
  // one such step, and together they return to 3.
  expect([app.asked, tab.at, tab.entries]).toEqual([2, 3, entries]);
  app.refuses = false;
  change(["/"]);
  tab.rest();
  expect(tab.at).toBe(1);
});

test("a page with a frame closes at once after a reload, too", () => {
  const tab = new Tab("/");
  start(tab).change(["/", "/settings", "/policy"]);
  expectFrameEntries(tab as unknown as Window);
  tab.goOnInFrame();
  coverFrameEntries(tab as unknown as Window);
  // A reload keeps the tab's entries and position, but the page starts with a new
  // `BrowserHistory`. The covering entry still holds depth 2 and an own length of 4, so the bottom
  // route is found at 4 - 1 - 2 = 1, although the history has six entries.
  const reloaded = Object.assign(new Tab("/"), { entries: tab.entries, at: tab.at });
  const { app, change } = start(reloaded);
  change(["/", "/policy"]);
  reloaded.rest();
  change(["/"]);
  reloaded.rest();
  expect([app.stack, reloaded.at, reloaded.entry.url]).toEqual([["/"], 1, "/"]);
});

test("a page that learns late how long the history is doesn't go back too far", () => {
  const tab = new Tab("/");
  // The page reads a length of 1 instead of 2, and so places its bottom route one index too low.
  // Without a frame that mustn't matter: the way back is the difference in depth, one step from 2
  // to 1.
  tab.untold = 1;
  const { app, change } = start(tab);
  change(["/", "/game"]);
  tab.untold = 0;
  change(["/"]);
  tab.rest();
  expect([app.stack, tab.at]).toEqual([["/"], 1]);
});

test("a page that learns late how far its frame has navigated still closes with it", () => {
  const tab = new Tab("/");
  const { change } = start(tab);
  change(["/", "/policy"]);
  expectFrameEntries(tab as unknown as Window);
  for (let link = 0; link < 3; link++) tab.goOnInFrame();
  // The length reads two too short, so the first move back takes three steps, from the pushed
  // entry at 6 to index 3, which is still the frame's. The timeout then has to fire, so that a
  // second move sets out from there and reaches 1.
  tab.untold = 2;
  change(["/"]);
  tab.rest(Number.POSITIVE_INFINITY);
  expect([tab.at, tab.entry.url]).toEqual([1, "/"]);
});

test("the back button works after a reload with a dialog open, even if the browser drops the move back", () => {
  const tab = new Tab("/");
  start(tab).change(["/", "/"]);
  tab.dropsMoves = true;
  const { app, change } = start(tab);
  change(["/"]);
  // The move from the dialog's entry is dropped and no event comes, so only the timeout can end
  // the wait. Until then, "/game" wouldn't get an entry.
  tab.rest(Number.POSITIVE_INFINITY);
  tab.dropsMoves = false;
  change(["/", "/game"]);
  expect(tab.entry.url).toBe("/game");
  tab.history.go(-1);
  tab.rest();
  expect([app.stack, tab.entry.url]).toEqual([["/"], "/"]);
});

test("a reload with dialogs open continues on the page below them", () => {
  const tab = new Tab("/");
  start(tab).change(["/", "/game", "/game", "/game"]);
  const { change } = start(tab);
  change(["/", "/game"]);
  tab.rest();
  expect(tab.at).toBe(2);
  // The entries of the two dialogs still lie ahead of the tab, so only the first three are
  // compared.
  expect(tab.entries.slice(0, 3).map(({ url }) => url)).toEqual(["elsewhere", "/", "/game"]);
});
