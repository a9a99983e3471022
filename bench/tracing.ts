import type { Browser, Page } from "playwright-core";

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** When it began, and how long it took, in microseconds. */
  readonly ts: number;
  readonly dur?: number;
  /** Processor time, in microseconds. */
  readonly tdur?: number;
  readonly args: { readonly data?: { readonly type?: string; readonly url?: string } };
}

/** Processor time of the page's thread on a slow phone, in milliseconds. */
export interface Frame {
  script: number;
  /** With the browser's work on the script's behalf, the handing over of the canvases above all. */
  whole: number;
  /** One after the other, with long waits: no touch is answered before a task's end. */
  readonly tasks: number[];
  isDrawn: boolean;
  /** The finger is on the glass. */
  isTouched: boolean;
  /** A piece has just been let go. */
  isLanding: boolean;
}

/** In microseconds. */
const frameLength = 1e6 / 60;

/**
 * In milliseconds. A page that waits so long without working waits for another part of the browser, the speaker's for one.
 * Else others have kept a busy computer from it.
 */
const longWait = 30;

/** Milliseconds of script that leave a frame enough time for all else. */
export const frameGoal = 8.3;

/** What a drop brings comes in so many frames. */
const framesOfLanding = 6;

const scripts = new Set([
  "FireAnimationFrame",
  "EventDispatch",
  "TimerFire",
  "FunctionCall",
  "EvaluateScript",
]);

/** What the bench itself runs in the page has no address. */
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

/** How often the screen was drawn, also where the page's thread had no part in it. */
export const drawingsWhile = async (page: Page, act: () => Promise<unknown>): Promise<number> =>
  (await trace(page, ["viz"], act)).filter(({ name }) => name === "Display::DrawAndSwap").length;

/**
 * What each frame costs the page's thread: all that it has done since the frame before, be it the answer to a touch, work
 * that was put off, drawing or the handing over of the canvases. Work after which nothing is drawn stands for itself.
 */
export async function framesWhile(
  page: Page,
  slowdown: number,
  act: () => Promise<unknown>,
): Promise<Frame[]> {
  // A browser that is slowed while it plays counts what others do on a busy computer too: the processor time is true.
  const onSlowPhone = (microseconds: number) => (slowdown * microseconds) / 1000;
  const categories = ["devtools.timeline", "disabled-by-default-devtools.timeline"];
  const traceEvents = await trace(page, categories, act);
  const isTouch = ({ name, args }: TraceEvent) =>
    name === "EventDispatch" && args.data?.type === "pointerdown";
  const touch = traceEvents.sort((a, b) => a.ts - b.ts).find(isTouch);
  if (!touch) throw new Error("Nobody has touched the page");
  // What was before the first touch has held up nobody.
  const events = traceEvents.filter(
    ({ pid, tid, ts, dur = 0 }) => pid === touch.pid && tid === touch.tid && ts + dur >= touch.ts,
  );
  /** Where a frame is handed over, this computer's processor draws it, and the page may wait for that. */
  const isDrawnIn = (start: number, end: number) =>
    events.some(({ name, ts }) => name === "Commit" && ts >= start && ts <= end);
  const waitIn = ({ ts, dur = 0, tdur = 0 }: TraceEvent) =>
    dur - tdur > 1000 * longWait && !isDrawnIn(ts, ts + dur) ? (dur - tdur) / 1000 : 0;
  const frames: Frame[] = [];
  let frame: Frame | undefined;
  let end = 0;
  let scriptEnd = 0;
  let foreignEnd = 0;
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
    // One script calls the next.
    if (scripts.has(name) && ts >= scriptEnd) {
      frame.script += onSlowPhone(tdur);
      scriptEnd = ts + dur;
    }
    if (isOurs(event) && ts >= foreignEnd) {
      frame.script -= onSlowPhone(tdur);
      frame.tasks.push((frame.tasks.pop() ?? 0) - onSlowPhone(tdur));
      foreignEnd = ts + dur;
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

/** How many of a thousand frames leave enough time for all else. */
export const heldOf = (frames: readonly Frame[]): number =>
  (1000 * frames.filter(({ script }) => script < frameGoal).length) / frames.length;

export const longestTaskOf = (frames: readonly Frame[]): number =>
  Math.max(...frames.flatMap(({ tasks }) => tasks));
