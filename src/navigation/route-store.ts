import { action, computed, observable, observableRef, reaction, when } from "mobx";
import type { ReactNode } from "react";
import type { Cancel, Clock } from "../base/clock";
import type { Colour } from "../base/colour";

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
  /** Dialogs lie on a barrier that keeps touches from the page below, and darkens it. */
  readonly barrier?: { readonly colour: Colour; readonly dismissible: boolean };
}

/** In milliseconds. */
const quickly = 100;

export class RouteEntry {
  mayPop: () => boolean;
  @observable accessor leaving = false;
  /** All that it shows is there. Until then nobody sees it. */
  @observable accessor arrived = false;
  /** The transition in has ended: a page now hides all that lies under it. */
  @observable accessor settled = false;
  /** It is made before the player sees it. */
  @observable accessor prepared = false;
  /** It stands aside while the player looks at the page under it. */
  @observable accessor isAside = false;

  constructor(
    readonly id: number,
    readonly request: RouteRequest,
    /** What a dialog lies on. */
    readonly page: RouteEntry | undefined,
    readonly finish: () => void,
  ) {
    this.mayPop = request.mayPop ?? (() => true);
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

  @action arrive(): void {
    this.arrived = true;
  }

  @action settle(): void {
    this.settled = true;
  }

  @action prepare(): void {
    this.prepared = true;
  }

  @action standAside(isAside: boolean): void {
    this.isAside = isAside;
  }
}

/** In milliseconds. Code that takes so long never comes, and the player may well have given it up. */
const patience = 20_000;

const pathOf = (address: string): string => address.split("?", 1)[0] ?? "";

/** The routes that are open, pages and dialogs alike, the bottom one first. */
export class RouteStore {
  /** Everything that is drawn: the open routes and those that are on their way out. */
  @observableRef accessor shown: readonly RouteEntry[] = [];
  /** How much that the player has asked for is still without its code. */
  @observable private accessor awaited = 0;
  private lastId = 0;

  constructor(
    private readonly clock: Clock,
    private readonly logScreen: (name: string) => void,
    /** What the player has asked for doesn't come, and they are still where they asked for it. */
    private readonly tellMissing = () => {},
  ) {}

  @computed get stack(): readonly RouteEntry[] {
    return this.shown.filter((entry) => !entry.leaving);
  }

  @computed get top(): RouteEntry | undefined {
    return this.stack.at(-1);
  }

  /** What the player has asked for is on its way: its code, or its pictures. */
  @computed get isComing(): boolean {
    return this.awaited > 0 || this.top?.arrived === false;
  }

  whenShown(): Promise<void> {
    return when(() => !this.isComing);
  }

  /** Opens something when its code has come, unless that is far too late. Resolves when it is closed. */
  async openWhenReady<Code>(coming: Promise<Code>, open: (code: Code) => unknown): Promise<void> {
    const count = action((change: number) => {
      this.awaited += change;
    });
    count(1);
    const { top } = this;
    let stopWaiting: Cancel = () => {};
    const giveUp = new Promise<never>((_, reject) => {
      stopWaiting = this.clock.after(patience, () => {
        if (this.top === top) this.tellMissing();
        reject(new Error("What the player has asked for doesn't come"));
      });
    });
    let closed: unknown;
    try {
      closed = open(await Promise.race([coming, giveUp]));
    } finally {
      stopWaiting();
      count(-1);
    }
    await closed;
  }

  /** Resolves when the route is closed. It takes the place of the replaced one, and of all that lies on that. */
  @action push(request: RouteRequest, replaced?: RouteEntry): Promise<void> {
    const { stack, top } = this;
    const opened = this.add(request);
    if (replaced) for (const entry of stack.slice(stack.indexOf(replaced))) this.remove(entry);
    if (top?.request.name !== request.name) this.report(request.name);
    return opened;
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
    if (entry.leaving) return;
    const wasTop = entry === this.top;
    entry.leaving = true;
    entry.finish();
    this.fade(entry);
    if (wasTop) this.report(this.top?.request.name ?? "");
  }

  /** A page that has come to rest over it hides it. */
  isCovered(entry: RouteEntry): boolean {
    return this.shown.indexOf(entry) < this.covering;
  }

  /** What was closed for something new stays in sight until that stands over it. */
  isHeld({ id }: RouteEntry): boolean {
    const { top } = this;
    return top !== undefined && top.id > id && !top.settled;
  }

  /**
   * The dialog that a page is darkened for. One veil serves them all: it stays while one dialog gives way to the next, or
   * to another page.
   */
  dialogOver(page: RouteEntry): RouteEntry | undefined {
    const isThere = (entry: RouteEntry) => entry.arrived && (!entry.leaving || this.isHeld(entry));
    return this.shown.findLast((entry) => entry.page === page && isThere(entry));
  }

  /** Another dialog lies on this one. */
  isBehind(entry: RouteEntry): boolean {
    return (
      entry.page !== undefined && !entry.leaving && entry.arrived && this.dialogOver(entry.page) !== entry
    );
  }

  @computed private get covering(): number {
    return this.shown.findLastIndex((entry) => entry.settled && !entry.isDialog && !entry.leaving);
  }

  private fade(entry: RouteEntry): void {
    let stop: Cancel = () => {};
    const end = reaction(
      () => this.isHeld(entry),
      (isHeld) => {
        stop();
        if (isHeld) return;
        stop = this.clock.after(entry.leaveTime, () => {
          end();
          this.forget(entry);
        });
      },
      { fireImmediately: true },
    );
  }

  private add(request: RouteRequest): Promise<void> {
    return new Promise((resolve) => {
      this.lastId += 1;
      const page = request.barrier && this.stack.findLast(({ isDialog }) => !isDialog);
      this.shown = [...this.shown, new RouteEntry(this.lastId, request, page, resolve)];
    });
  }

  @action private forget(entry: RouteEntry): void {
    this.shown = this.shown.filter((other) => other !== entry);
  }

  private report(name: string): void {
    if (name) this.logScreen(pathOf(name));
  }
}
