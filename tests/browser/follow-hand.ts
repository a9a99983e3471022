import type { Page } from "playwright-core";

interface Sight {
  readonly x: number;
  readonly y: number;
  /** The hand fades in at the start of its path, and out at the end. */
  readonly opacity: number;
  readonly at: number;
}

declare global {
  var seenHand: Sight[];
}

/** Records where the game's canvases draw the tutorial's hand, starting with the next page. */
export async function watchHand(page: Page): Promise<void> {
  await page.addInitScript(noteHand);
}

/** Repeats with a finger what the hand shows next: a tap, or a drag from one place to another. */
export async function followHand(page: Page): Promise<void> {
  await page.evaluate(() => seenHand.splice(0));
  const shown = await page.waitForFunction(findPath);
  const [start, ...path] = (await shown.jsonValue()) as [Sight, ...Sight[]];
  const { mouse } = page;
  await mouse.move(start.x, start.y);
  await mouse.down();
  for (const { x, y } of path) await mouse.move(x, y);
  // The piece moves with the next frame.
  await page.evaluate(
    () => new Promise((shown) => requestAnimationFrame(() => requestAnimationFrame(shown))),
  );
  await mouse.up();
}

/** Runs in the page, before its own code. */
function noteHand(): void {
  globalThis.seenHand = [];
  const context = CanvasRenderingContext2D.prototype;
  const { drawImage } = context;
  context.drawImage = function (this: CanvasRenderingContext2D, ...drawn: unknown[]) {
    Reflect.apply(drawImage, this, drawn);
    const [, left, top, width] = drawn as [unknown, number, number, number];
    // Only the hand has this width.
    if (width !== 73.5) return;
    const fingertip = new DOMPoint(left + 12, top + 12).matrixTransform(this.getTransform());
    const canvas = this.canvas.getBoundingClientRect();
    const scale = canvas.width / this.canvas.width;
    seenHand.push({
      x: canvas.left + fingertip.x * scale,
      y: canvas.top + fingertip.y * scale,
      opacity: this.globalAlpha,
      at: performance.now(),
    });
  };
}

/** Runs in the page. Returns the hand's path once it has been shown from start to end. */
function findPath(): Sight[] | undefined {
  const starts = seenHand.flatMap(({ x, y, opacity }, index) => {
    const before = seenHand[index - 1];
    const isElsewhere = before && Math.hypot(x - before.x, y - before.y) > 1;
    return isElsewhere && opacity < 1 && before.opacity < 1 ? [index] : [];
  });
  if (starts.length > 1) return seenHand.slice(starts[0], starts[1]);
  const [first] = seenHand;
  const last = seenHand.at(-1);
  const isPressing = first && last && last.at - first.at > 1000 && first.x === last.x && first.y === last.y;
  return isPressing && seenHand.every(({ opacity }) => opacity === 1) ? [first] : undefined;
}
