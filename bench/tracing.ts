import type { Browser, Page } from "playwright-core";

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** Start and duration, in microseconds. */
  readonly ts: number;
  readonly dur?: number;
  /** CPU time, in microseconds. */
  readonly tdur?: number;
  readonly args: { readonly data?: { readonly type?: string; readonly url?: string } };
}

/** CPU time of the main thread on a slow phone, in milliseconds. */
export interface Frame {
  script: number;
  /** Including the browser's own work, mainly passing the canvases to the GPU process. */
  whole: number;
  /** The length of each task, including long waits: touches have to wait until a task ends. */
  readonly tasks: number[];
  isDrawn: boolean;
  /** A finger is on the screen. */
  isTouched: boolean;
  /** A piece has just been dropped. */
  isLanding: boolean;
}

/** In microseconds. */
const frameLength = 1e6 / 60;

/**
 * In milliseconds. A task that is idle for longer is waiting for another part of the browser, such as audio. Shorter
 * pauses come from other programs on a busy computer.
 */
const longWait = 30;

/** Milliseconds of script that leave enough time for the rest of a frame. */
export const frameGoal = 8.3;

/** The number of frames after a drop in which its effects start. */
const framesOfLanding = 6;

const scripts = new Set([
  "FireAnimationFrame",
  "EventDispatch",
  "TimerFire",
  "FunctionCall",
  "EvaluateScript",
]);

/** Scripts that the benchmark itself runs in the page have no URL. */
const isOurs = ({ name, args }: TraceEvent): boolean =>
  (name === "FunctionCall" || name === "EvaluateScript") && !args.data?.url;

async function trace(page: Page, categories: string[], act: () => Promise<unknown>): Promise<TraceEvent[]> {
  const browser = page.context().browser() as Browser;
  await browser.startTracing(page, { categories });
  let traced: Buffer;
  try {
    await act();
  } finally {
    traced = await browser.stopTracing();
  }
  return JSON.parse(String(traced)).traceEvents;
}

/** How often the screen was drawn, including frames without work on the main thread. */
export const drawingsWhile = async (page: Page, act: () => Promise<unknown>): Promise<number> =>
  (await trace(page, ["viz"], act)).filter(({ name }) => name === "Display::DrawAndSwap").length;

/**
 * Measures what each frame costs the main thread: everything since the previous frame, such as handling touches,
 * postponed work and drawing. Work that isn't followed by drawing counts as a frame of its own.
 */
export async function framesWhile(
  page: Page,
  slowdown: number,
  act: () => Promise<unknown>,
): Promise<Frame[]> {
  // Scales the CPU time instead of throttling the browser, which would also count other programs on a busy computer.
  const onSlowPhone = (microseconds: number) => (slowdown * microseconds) / 1000;
  const categories = ["devtools.timeline", "disabled-by-default-devtools.timeline"];
  const traceEvents = await trace(page, categories, act);
  const isTouch = ({ name, args }: TraceEvent) =>
    name === "EventDispatch" && args.data?.type === "pointerdown";
  const touch = traceEvents.sort((a, b) => a.ts - b.ts).find(isTouch);
  if (!touch) throw new Error("The page was never touched");
  // Work before the first touch can't delay a player.
  const events = traceEvents.filter(
    ({ pid, tid, ts, dur = 0 }) => pid === touch.pid && tid === touch.tid && ts + dur >= touch.ts,
  );
  /** Without a GPU, the page may wait while a frame is drawn, which doesn't count. */
  const isDrawnIn = (start: number, end: number) =>
    events.some(({ name, ts }) => name === "Commit" && ts >= start && ts <= end);
  const waitIn = ({ ts, dur = 0, tdur = 0 }: TraceEvent) =>
    dur - tdur > 1000 * longWait && !isDrawnIn(ts, ts + dur) ? (dur - tdur) / 1000 : 0;
  const frames: Frame[] = [];
  let frame: Frame | undefined;
  let end = 0;
  let scriptEnd = 0;
  let oursEnd = 0;
  let isTouched = false;
  let isDragging = false;
  let landed = Number.NEGATIVE_INFINITY;
  for (const event of events) {
    const { name, ts, dur = 0, tdur = 0, args } = event;
    if (name === "RunTask") {
      if (!frame || frame.isDrawn || ts > end + frameLength) {
        const isLanding = frames.length - landed < framesOfLanding;
        frame = { script: 0, whole: 0, tasks: [], isDrawn: false, isTouched, isLanding };
        frames.push(frame);
      }
      frame.whole += onSlowPhone(tdur);
      frame.tasks.push(onSlowPhone(tdur) + waitIn(event));
      end = ts + dur;
    }
    if (!frame) continue;
    // Scripts are nested: count only the outer ones.
    if (scripts.has(name) && ts >= scriptEnd) {
      frame.script += onSlowPhone(tdur);
      scriptEnd = ts + dur;
    }
    if (isOurs(event) && ts >= oursEnd) {
      frame.script -= onSlowPhone(tdur);
      frame.tasks.push((frame.tasks.pop() ?? 0) - onSlowPhone(tdur));
      oursEnd = ts + dur;
    }
    if (name === "Commit") frame.isDrawn = true;
    const touch = name === "EventDispatch" && args.data?.type;
    if (touch === "pointerdown") {
      isTouched = true;
      isDragging = false;
    }
    if (touch === "pointermove") isDragging = true;
    if (touch === "pointerup") {
      isTouched = false;
      if (!isDragging) continue;
      frame.isLanding = true;
      landed = frames.length;
    }
  }
  return frames;
}

/** How many of a thousand frames stay below `frameGoal`. */
export const heldOf = (frames: readonly Frame[]): number =>
  (1000 * frames.filter(({ script }) => script < frameGoal).length) / frames.length;

export const longestTaskOf = (frames: readonly Frame[]): number =>
  Math.max(...frames.flatMap(({ tasks }) => tasks));
