import { clamp } from "../base/numbers";
import type { Rect, Size } from "./geometry";
import type { LottieFile } from "./lottie-format";
import { type Draw, type Part, readGroup, stacked } from "./lottie-shapes";
import { LottieStamps } from "./lottie-stamps";
import { transformed } from "./lottie-transform";

interface DrawnLayer {
  readonly first: number;
  readonly end: number;
  readonly draw: Draw;
}

/** In milliseconds. */
const longestStretch = 1;

/** How many moments are drawn before the animation is first shown. */
const warmUpMoments = 8;

/** Returns a function to await between steps: it lets other work run if the last steps took too long. */
function makePause(): () => Promise<void> {
  let start = performance.now();
  return async () => {
    if (performance.now() - start < longestStretch) return;
    await new Promise((resolve) => setTimeout(resolve));
    start = performance.now();
  };
}

/** A vector animation that can draw any of its moments on any canvas. */
export class Lottie implements Size {
  readonly width: number;
  readonly height: number;
  /** How long it plays. */
  readonly seconds: number;

  private constructor(
    private readonly file: LottieFile,
    /** The lowest one first. */
    private readonly layers: readonly DrawnLayer[],
  ) {
    this.width = file.w;
    this.height = file.h;
    this.seconds = (file.op - file.ip) / file.fr;
  }

  /** Reading a large file takes longer than a frame may, so other work can run in between. */
  static async read(file: LottieFile): Promise<Lottie> {
    const pauseIfLong = makePause();
    const layers: DrawnLayer[] = [];
    const stamps = new LottieStamps();
    for (const { ip, op, ks, shapes } of file.layers) {
      const parts: Part[] = [];
      for (const shape of shapes) parts.push(await readGroup(shape, stamps, pauseIfLong));
      layers.unshift({ first: ip, end: op, draw: transformed(ks, stacked(parts), stamps).draw });
    }
    await stamps.print(pauseIfLong);
    const animation = new Lottie(file, layers);
    await animation.warmUp(pauseIfLong);
    return animation;
  }

  /** Browsers take several times as long to draw something for the first time. */
  private async warmUp(pauseIfLong: () => Promise<void>): Promise<void> {
    const canvas = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D;
    for (let moment = 0; moment < warmUpMoments; moment++) {
      this.draw(canvas, { left: 0, top: 0, width: 1, height: 1 }, moment / warmUpMoments);
      await pauseIfLong();
    }
  }

  /** Draws the moment at this progress, 0 to 1, scaled to the rectangle. Parts may extend beyond it. */
  draw(canvas: CanvasRenderingContext2D, rect: Rect, progress: number): void {
    const { ip, op } = this.file;
    const frame = ip + clamp(progress, 0, 1) * (op - ip);
    canvas.save();
    canvas.translate(rect.left, rect.top);
    canvas.scale(rect.width / this.width, rect.height / this.height);
    for (const { first, end, draw } of this.layers) {
      // The last frame stays for as long as the animation is shown.
      if (frame >= first && (frame < end || end === op)) draw(canvas, frame, canvas.globalAlpha);
    }
    canvas.restore();
  }
}
