import { action, computed, observable, observableRef, reaction, runInAction, when } from "mobx";
import type { ReactNode } from "react";
import type { Cancel, Clock } from "../base/clock";
import type { Colour } from "../base/colour";
import type { AppLifecycle } from "../device/app-lifecycle";
import { Log } from "../reporting/log";

/** How a route enters and leaves. The name belongs to a style in navigator-view.css. */
export interface Transition {
  readonly name: "none" | "page" | "fade" | "slide";
  readonly milliseconds: number;
}

export interface RouteRequest {
  /** A page's address, "Dialog_…" for a full-screen dialog, and empty for other dialogs. */
  readonly name: string;
  readonly content: ReactNode;
  readonly transition: Transition;
  /** Whether the back key, the browser or a tap beside a dialog may close the route. By default, they may. */
  readonly mayPop?: (() => boolean) | undefined;
  /** The player didn't ask for it, so the routes below take taps until it is visible. */
  readonly opensByItself?: boolean | undefined;
  /** Only dialogs have one: it keeps touches from the page below, and darkens it. */
  readonly barrier?: { readonly colour: Colour; readonly dismissible: boolean };
}

/** Every route goes through these in order, and may skip some. */
const phases = [
  /** Not rendered yet. */
  "requested",
  /** Rendered, but invisible until its fonts and pictures have loaded. */
  "loading",
  /** Visible, and animates in. */
  "entering",
  /** In place. An open page hides everything below it. */
  "open",
  /** Hidden for as long as the player wants to see the page below. */
  "hidden",
  /** Closed, but still visible if another route is about to replace it. */
  "closed",
  /** Fades out. */
  "leaving",
] as const;

type Phase = (typeof phases)[number];

/** In milliseconds. */
const maxDialogLeaveTime = 100;

export class RouteEntry {
  @observable accessor phase: Phase = "requested";
  mayPop: () => boolean;

  constructor(
    readonly id: number,
    readonly request: RouteRequest,
    /** The page below a dialog. */
    readonly page: RouteEntry | undefined,
    readonly onClosed: () => void,
  ) {
    this.mayPop = request.mayPop ?? (() => true);
  }

  hasReached(phase: Phase): boolean {
    return phases.indexOf(this.phase) >= phases.indexOf(phase);
  }

  /** Never goes back: an animation may end after the route was closed. */
  @action advanceTo(phase: Phase): void {
    if (!this.hasReached(phase)) this.phase = phase;
  }

  @action setHidden(isHidden: boolean): void {
    if (!this.hasReached("closed")) this.phase = isHidden ? "hidden" : "open";
  }

  get isDialog(): boolean {
    return this.request.barrier !== undefined;
  }

  /** In milliseconds. */
  get leaveTime(): number {
    const { milliseconds } = this.request.transition;
    return this.isDialog ? Math.min(milliseconds, maxDialogLeaveTime) : milliseconds;
  }

  isSamePath(path: string): boolean {
    return pathOf(this.request.name) === pathOf(path);
  }
}

/** In milliseconds. A tap that follows a new route sooner was meant for the previous one. */
const reactionTime = 300;

const pathOf = (address: string): string => address.split("?", 1)[0] ?? "";

const tag = "Routes";
/** For the log. */
const nameOf = ({ request }: RouteEntry): string => pathOf(request.name) || "Dialog";

/**
 * The open routes: pages, and dialogs on top of them. From a tap to a dialog that can be used:
 *
 * 1. `openWhenReady` waits for the dialog's code, if that isn't loaded yet.
 * 2. `push` adds the dialog to the stack. The page below takes no more taps.
 * 3. `NavigatorView` renders it, still invisible, and calls `show` when its fonts and pictures have loaded.
 * 4. The dialog animates in. Now it is in `front`.
 * 5. When the animation has ended, and the player has had time to notice the dialog, it is `interactive`.
 */
export class RouteStore {
  /** The open routes and those that are still fading out, bottom first. */
  @observableRef accessor rendered: readonly RouteEntry[] = [];
  /** The top route, once the player has had time to notice it. */
  @observableRef private accessor noticed: RouteEntry | undefined;
  /** For each request whose code is still loading, the route from which the player made it. */
  private readonly requestedFrom = observable.array<RouteEntry | undefined>([], { deep: false });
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
      () => this.visibleTop,
      (visible) => {
        stop();
        if (visible === this.noticed) return;
        this.setNoticed(undefined);
        stop = clock.after(reactionTime, () => this.setNoticed(visible));
      },
    );
  }

  /** The open routes, bottom first. One that opens by itself is added when it becomes visible. */
  @computed get stack(): readonly RouteEntry[] {
    const isOpen = (entry: RouteEntry) => !entry.request.opensByItself || entry.hasReached("entering");
    return this.rendered.filter((entry) => isOpen(entry) && !entry.hasReached("closed"));
  }

  @computed get top(): RouteEntry | undefined {
    return this.stack.at(-1);
  }

  @computed get topPage(): RouteEntry | undefined {
    return this.stack.findLast(({ isDialog }) => !isDialog);
  }

  /**
   * The top route, if the player can see it: only there do countdowns run, and may something start by itself.
   * `undefined` while the route is loading, the app is in the background, or the phone is held sideways.
   */
  @computed get front(): RouteEntry | undefined {
    return this.app.isSeen ? this.visibleTop : undefined;
  }

  /** The only route that takes taps. */
  @computed get interactive(): RouteEntry | undefined {
    return this.noticed?.hasReached("open") ? this.noticed : undefined;
  }

  /** Whether something that the player has asked for is still loading: its code, fonts or pictures. */
  @computed get isLoading(): boolean {
    return this.requestedFrom.length > 0 || this.visibleTop !== this.top;
  }

  /** Like `isLoading`, but only if the player hasn't gone elsewhere meanwhile. */
  get isPlayerWaiting(): boolean {
    return this.requestedFrom.includes(this.top) || this.visibleTop !== this.top;
  }

  whenLoaded(): Promise<void> {
    return when(() => !this.isLoading);
  }

  /** Opens something when its code has loaded. Resolves when it is closed. */
  async openWhenReady<Code>(loading: Promise<Code>, open: (code: Code) => unknown): Promise<void> {
    const { top } = this;
    runInAction(() => this.requestedFrom.push(top));
    let closed: unknown;
    try {
      closed = open(await loading);
    } finally {
      runInAction(() => this.requestedFrom.remove(top));
    }
    await closed;
  }

  /** Resolves when the route is closed. It replaces the given one and everything on top of that. */
  @action push(request: RouteRequest, replaced?: RouteEntry): Promise<void> {
    const { stack } = this;
    const page = request.barrier && this.topPage;
    const closed = new Promise<void>((onClosed) => {
      this.lastId += 1;
      this.rendered = [...this.rendered, new RouteEntry(this.lastId, request, page, onClosed)];
    });
    if (replaced) for (const entry of stack.slice(stack.indexOf(replaced))) this.remove(entry);
    return closed;
  }

  /** Makes a loaded route visible. The first one appears without an animation, and so does home below it. */
  @action show(entry: RouteEntry): void {
    const isFirst = !this.rendered.some((other) => other.hasReached("entering"));
    const isInstant = isFirst || entry === this.rendered[0] || entry.request.transition.milliseconds === 0;
    entry.advanceTo(isInstant ? "open" : "entering");
    if (isFirst) this.noticed = entry;
  }

  /** Closes the top route without asking `mayPop`. */
  @action pop(): void {
    if (this.top) this.remove(this.top);
  }

  /** Closes everything on top of a route. */
  @action returnTo(entry: RouteEntry): void {
    for (const above of this.stack.slice(this.stack.indexOf(entry) + 1)) this.remove(above);
  }

  /** Closes the top route for the player, unless it refuses or is the last one. */
  popIfAllowed(): boolean {
    if (this.stack.length < 2 || !this.top?.mayPop()) return false;
    this.pop();
    return true;
  }

  @action remove(entry: RouteEntry): void {
    if (entry.hasReached("closed")) return;
    const wasVisible = entry.hasReached("entering");
    entry.advanceTo("closed");
    entry.onClosed();
    if (wasVisible) this.fadeOut(entry);
    else this.discard(entry);
  }

  /** Whether an open page hides it completely. */
  isCovered(entry: RouteEntry): boolean {
    return this.rendered.some((other) => other.id > entry.id && other.phase === "open" && !other.isDialog);
  }

  /**
   * The topmost visible dialog on a page. It counts until the route that replaces it is open, so that the page stays
   * dark in between.
   */
  dialogOver(page: RouteEntry): RouteEntry | undefined {
    const isVisible = (entry: RouteEntry) =>
      entry.hasReached("entering") && (!entry.hasReached("closed") || this.isBeingReplaced(entry));
    return this.rendered.findLast((entry) => entry.page === page && isVisible(entry));
  }

  /** Whether another dialog is open on top of this one. */
  isBehind(entry: RouteEntry): boolean {
    return entry.page !== undefined && entry.phase === "open" && this.dialogOver(entry.page) !== entry;
  }

  @computed private get visibleTop(): RouteEntry | undefined {
    return this.top?.hasReached("entering") ? this.top : undefined;
  }

  /** Whether a newer route is about to open over a closed one. */
  private isBeingReplaced({ id }: RouteEntry): boolean {
    const { top } = this;
    return top !== undefined && top.id > id && !top.hasReached("open");
  }

  /** A dialog fades out at once. A page waits until the route that replaces it is open, or the one below would flash. */
  private fadeOut(entry: RouteEntry): void {
    const mayLeave = () => !this.isBeingReplaced(entry);
    when(
      () => entry.isDialog || mayLeave(),
      () => {
        entry.advanceTo("leaving");
        this.clock.after(entry.leaveTime, () => when(mayLeave, () => this.discard(entry)));
      },
    );
  }

  @action private setNoticed(entry: RouteEntry | undefined): void {
    this.noticed = entry;
  }

  @action private discard(entry: RouteEntry): void {
    this.rendered = this.rendered.filter((other) => other !== entry);
  }
}
