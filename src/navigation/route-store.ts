import { action, computed, observable, observableRef, reaction, runInAction, when } from "mobx";
import type { ReactNode } from "react";
import type { Cancel, Clock } from "../base/clock";
import type { Colour } from "../base/colour";
import type { AppLifecycle } from "../device/app-lifecycle";
import { Log } from "../reporting/log";

/** How a route enters and leaves: the name of a style in navigator-view.css, and its length. Dialogs leave quickly. */
export interface Transition {
  readonly name: "none" | "page" | "fade" | "slide";
  readonly milliseconds: number;
}

export interface RouteRequest {
  /** An address for pages, "Dialog_…" for full-screen dialogs, empty for the others. */
  readonly name: string;
  readonly content: ReactNode;
  readonly transition: Transition;
  /** Asked before the back key, the browser or a tap beside a dialog closes the route. Without it, they may. */
  readonly mayPop?: (() => boolean) | undefined;
  /** It comes by itself: taps are meant for what lies under it until it can be seen. */
  readonly isUnasked?: boolean | undefined;
  /** Dialogs lie on a barrier that keeps touches from the page below, and darkens it. */
  readonly barrier?: { readonly colour: Colour; readonly dismissible: boolean };
}

/** What each route goes through, in this order. */
const phases = [
  /** It has been asked for: what lies under it takes no more taps. Nothing of it is made yet. */
  "waiting",
  /** It is made, and stays invisible until its letters and pictures are there. */
  "arriving",
  /** The player sees it come. */
  "entering",
  /** It stands, and takes taps. A page now hides all that lies under it. */
  "open",
  /** It stands aside for as long as the player wants to see the page under it. */
  "aside",
  /** It is closed, but stays in sight until the page that takes its place stands. */
  "closed",
  /** It fades. */
  "leaving",
] as const;

type Phase = (typeof phases)[number];

/** In milliseconds. */
const quickly = 100;

export class RouteEntry {
  @observable accessor phase: Phase = "waiting";
  mayPop: () => boolean;

  constructor(
    readonly id: number,
    readonly request: RouteRequest,
    /** What a dialog lies on. */
    readonly page: RouteEntry | undefined,
    readonly finish: () => void,
  ) {
    this.mayPop = request.mayPop ?? (() => true);
  }

  hasReached(phase: Phase): boolean {
    return phases.indexOf(this.phase) >= phases.indexOf(phase);
  }

  /** Only ever forwards: the news of a step may come late, when the route is closed. */
  @action reach(phase: Phase): void {
    if (!this.hasReached(phase)) this.phase = phase;
  }

  @action standAside(isAside: boolean): void {
    if (!this.hasReached("closed")) this.phase = isAside ? "aside" : "open";
  }

  get isDialog(): boolean {
    return this.request.barrier !== undefined;
  }

  /** In milliseconds. */
  get leaveTime(): number {
    const { milliseconds } = this.request.transition;
    return this.isDialog ? Math.min(milliseconds, quickly) : milliseconds;
  }

  isSamePath(path: string): boolean {
    return pathOf(this.request.name) === pathOf(path);
  }
}

/** In milliseconds: a touch that comes so soon is meant for what lay there before. */
const reactionTime = 300;

const pathOf = (address: string): string => address.split("?", 1)[0] ?? "";

const tag = "Routes";
/** For the log. */
const nameOf = ({ request }: RouteEntry): string => pathOf(request.name) || "Dialog";

/**
 * The routes that are open, pages and dialogs alike, the bottom one first. From a tap to a dialog that can be used:
 * `push` adds it, and the page under it takes no more taps; its view makes it, and calls `arrive` when all of it is
 * there; now the player sees it, it is in `front`, and once it stands and they have had the time to notice it, `inUse`.
 */
export class RouteStore {
  /** Everything that is drawn: the open routes and those that are on their way out. */
  @observableRef accessor shown: readonly RouteEntry[] = [];
  /** The player has had the time to notice that it lies on top. */
  @observableRef private accessor noticed: RouteEntry | undefined;
  /** Where the player was when they asked for what is still without its code. */
  private readonly askedFrom = observable.array<RouteEntry | undefined>([], { deep: false });
  private lastId = 0;

  constructor(
    private readonly clock: Clock,
    private readonly app: Pick<AppLifecycle, "isSeen">,
    logScreen: (name: string) => void,
  ) {
    reaction(
      () => this.top?.request.name,
      (name) => name && logScreen(pathOf(name)),
    );
    reaction(
      () => this.stack.map(nameOf).join(" > "),
      (stack) => Log.i(`dumpStack() ${stack}`, tag),
    );
    reaction(
      () => this.front,
      (front) => Log.i(`updateLifecycleState: ${front ? `resumed ${nameOf(front)}` : "paused"}`, tag),
    );
    let stop: Cancel = () => {};
    reaction(
      () => this.seen,
      (seen) => {
        stop();
        if (seen === this.noticed) return;
        this.notice(undefined);
        stop = clock.after(reactionTime, () => this.notice(seen));
      },
    );
  }

  /** What comes by itself belongs to them once the player sees it. */
  @computed get stack(): readonly RouteEntry[] {
    const isOpen = (entry: RouteEntry) => !entry.request.isUnasked || entry.hasReached("entering");
    return this.shown.filter((entry) => isOpen(entry) && !entry.hasReached("closed"));
  }

  @computed get top(): RouteEntry | undefined {
    return this.stack.at(-1);
  }

  @computed get topPage(): RouteEntry | undefined {
    return this.stack.findLast(({ isDialog }) => !isDialog);
  }

  /**
   * What the player looks at, with nothing on top: only there does time run, and may something begin by itself. There is
   * nothing while the next route is on its way, the app in the background, or the phone held sideways.
   */
  @computed get front(): RouteEntry | undefined {
    return this.app.isSeen ? this.seen : undefined;
  }

  /** What takes taps. */
  @computed get inUse(): RouteEntry | undefined {
    return this.noticed?.hasReached("open") ? this.noticed : undefined;
  }

  /** What the player has asked for is on its way: its code, or its pictures. */
  @computed get isComing(): boolean {
    return this.askedFrom.length > 0 || this.seen !== this.top;
  }

  /** The player is still where they asked for something, and waits for it. */
  get isAwaited(): boolean {
    return this.askedFrom.includes(this.top) || this.seen !== this.top;
  }

  whenShown(): Promise<void> {
    return when(() => !this.isComing);
  }

  /** Opens something when its code has come. Resolves when it is closed. */
  async openWhenReady<Code>(coming: Promise<Code>, open: (code: Code) => unknown): Promise<void> {
    const { top } = this;
    runInAction(() => this.askedFrom.push(top));
    let closed: unknown;
    try {
      closed = open(await coming);
    } finally {
      runInAction(() => this.askedFrom.remove(top));
    }
    await closed;
  }

  /** Resolves when the route is closed. It takes the place of the replaced one, and of all that lies on that. */
  @action push(request: RouteRequest, replaced?: RouteEntry): Promise<void> {
    const { stack } = this;
    const page = request.barrier && this.topPage;
    const closed = new Promise<void>((finish) => {
      this.lastId += 1;
      this.shown = [...this.shown, new RouteEntry(this.lastId, request, page, finish)];
    });
    if (replaced) for (const entry of stack.slice(stack.indexOf(replaced))) this.remove(entry);
    return closed;
  }

  /** All that the route shows is there. What the app opens with stands at once, and so does home under it. */
  @action arrive(entry: RouteEntry): void {
    const isFirst = !this.shown.some((other) => other.hasReached("entering"));
    const isAtOnce = isFirst || entry === this.shown[0] || entry.request.transition.milliseconds === 0;
    entry.reach(isAtOnce ? "open" : "entering");
    if (isFirst) this.noticed = entry;
  }

  /** Closes the top route, whether it likes that or not. */
  @action pop(): void {
    if (this.top) this.remove(this.top);
  }

  /** Closes all that lies on a route. */
  @action returnTo(entry: RouteEntry): void {
    for (const above of this.stack.slice(this.stack.indexOf(entry) + 1)) this.remove(above);
  }

  /** The back key and the browser ask first. */
  popIfAllowed(): boolean {
    if (this.stack.length < 2 || !this.top?.mayPop()) return false;
    this.pop();
    return true;
  }

  @action remove(entry: RouteEntry): void {
    if (entry.hasReached("closed")) return;
    const wasSeen = entry.hasReached("entering");
    entry.reach("closed");
    entry.finish();
    if (wasSeen) this.fade(entry);
    else this.forget(entry);
  }

  /** A page that has come to rest over it hides it. */
  isCovered(entry: RouteEntry): boolean {
    return this.shown.some((other) => other.id > entry.id && other.phase === "open" && !other.isDialog);
  }

  /**
   * The dialog that a page is darkened for. One veil serves them all: it stays while one dialog gives way to the next, or
   * to another page.
   */
  dialogOver(page: RouteEntry): RouteEntry | undefined {
    const isThere = (entry: RouteEntry) =>
      entry.hasReached("entering") && (!entry.hasReached("closed") || this.isHeld(entry));
    return this.shown.findLast((entry) => entry.page === page && isThere(entry));
  }

  /** Another dialog lies on this one. */
  isBehind(entry: RouteEntry): boolean {
    return entry.page !== undefined && entry.phase === "open" && this.dialogOver(entry.page) !== entry;
  }

  /** What lies on top, once it can be seen. */
  @computed private get seen(): RouteEntry | undefined {
    return this.top?.hasReached("entering") ? this.top : undefined;
  }

  /** Something new is about to stand over what was closed for it. */
  private isHeld({ id }: RouteEntry): boolean {
    const { top } = this;
    return top !== undefined && top.id > id && !top.hasReached("open");
  }

  /** A dialog fades at once. A page stays in sight until another one stands over it: no light comes in between. */
  private fade(entry: RouteEntry): void {
    const isFree = () => !this.isHeld(entry);
    when(
      () => entry.isDialog || isFree(),
      () => {
        entry.reach("leaving");
        this.clock.after(entry.leaveTime, () => when(isFree, () => this.forget(entry)));
      },
    );
  }

  @action private notice(entry: RouteEntry | undefined): void {
    this.noticed = entry;
  }

  @action private forget(entry: RouteEntry): void {
    this.shown = this.shown.filter((other) => other !== entry);
  }
}
