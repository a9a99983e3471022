import type { Page } from "playwright-core";

interface Sight {
  readonly x: number;
  readonly y: number;
  /** It fades in where its way begins, and out where that ends. */
  readonly opacity: number;
  readonly at: number;
}

declare global {
  var seenHand: Sight[];
}

/** Notes from the next page on wherever the game's canvases show the hand that points. */
export async function watchHand(page: Page): Promise<void> {
  await page.addInitScript(noteHand);
}

/** Does with a finger exactly what the hand shows next: a tap, or a way from one place to another. */
export async function followHand(page: Page): Promise<void> {
  await page.evaluate(() => seenHand.splice(0));
  const shown = await page.waitForFunction(findWay);
  const [start, ...way] = (await shown.jsonValue()) as [Sight, ...Sight[]];
  const { mouse } = page;
  await mouse.move(start.x, start.y);
  await mouse.down();
  for (const { x, y } of way) await mouse.move(x, y);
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
    // Nothing else is so wide.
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

/** Runs in the page. Answers what the hand has shown from beginning to end, as soon as it has. */
function findWay(): Sight[] | undefined {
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
