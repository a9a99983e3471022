import { expect, test } from "vitest";
import { randomInt, seededRandom } from "../base/random";
import { BrowserHistory } from "./browser-history";

/** A browser's tab: moves through its history happen later, one after the other, new entries at once. */
class Tab extends EventTarget {
  entries: { state: unknown; url: string }[];
  at = 1;
  private readonly moves: number[] = [];
  readonly history;

  constructor(url: string) {
    super();
    this.entries = [
      { state: null, url: "elsewhere" },
      { state: null, url },
    ];
    const tab = this;
    this.history = {
      get state() {
        return structuredClone(tab.entries[tab.at]?.state);
      },
      pushState(state: unknown, _: string, url: string) {
        tab.at += 1;
        tab.entries = [...tab.entries.slice(0, tab.at), { state, url }];
      },
      replaceState(state: unknown, _: string, url: string) {
        tab.entries[tab.at] = { state, url };
      },
      go: (steps: number) => void this.moves.push(steps),
    };
  }

  /** Lets everything happen that is under way. */
  rest(): void {
    for (let steps = this.moves.shift(); steps !== undefined; steps = this.moves.shift()) {
      if (!this.entries[this.at + steps]) continue;
      this.at += steps;
      this.dispatchEvent(new Event("popstate"));
    }
  }
}

/** An app with a route stack, as it lies in the tab. */
function start(tab: Tab) {
  const app = { stack: ["/"], refuses: false, asked: 0 };
  const history = new BrowserHistory(tab as unknown as Window, () => {
    app.asked += 1;
    if (!app.refuses && app.stack.length > 1) change(app.stack.slice(0, -1));
  });
  const change = (stack: string[]) => {
    app.stack = stack;
    history.follow(stack);
  };
  return { app, change };
}

test("each press of the back button closes one route, however fast they come and whatever else goes on", () => {
  const random = seededRandom(1);
  for (let walk = 0; walk < 500; walk++) {
    const tab = new Tab("/page");
    const { app, change } = start(tab);
    change(["/", "/page"]);
    let presses = 0;
    for (let step = 0; step < 20; step++) {
      const action = randomInt(random, 5);
      if (action === 0) change([...app.stack, `/${step}`]);
      // The last press of all leaves the app, as it should.
      if (action === 1 && app.stack.length - (presses - app.asked) > 1) {
        tab.history.go(-1);
        presses += 1;
      }
      if (action > 1) tab.rest();
      if (action === 2 && app.stack.length > 1) change(app.stack.slice(0, -1));
      if (action === 3) tab.history.go(1);
      if (action === 4) app.refuses = !app.refuses;
    }
    tab.rest();
    expect(app.asked).toBe(presses);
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
  expect(tab.at).toBe(2);
  expect(tab.entries).toBe(entries);
});

test("a reload with dialogs open goes on from its page", () => {
  const tab = new Tab("/");
  start(tab).change(["/", "/game", "/game", "/game"]);
  const { change } = start(tab);
  change(["/", "/game"]);
  tab.rest();
  expect(tab.at).toBe(2);
  expect(tab.entries.slice(0, 3).map(({ url }) => url)).toEqual(["elsewhere", "/", "/game"]);
});
