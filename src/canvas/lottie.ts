import { clamp } from "../base/numbers";
import type { Rect, Size } from "./geometry";
import type { LottieFile } from "./lottie-format";
import { type Draw, readGroup, transformed } from "./lottie-shapes";

/** A vector animation, ready to draw any of its moments on any canvas. */
export class Lottie implements Size {
  readonly width: number;
  readonly height: number;
  /** How long it plays. */
  readonly seconds: number;
  private readonly layers: { first: number; end: number; draw: Draw }[];

  constructor(private readonly file: LottieFile) {
    this.width = file.w;
    this.height = file.h;
    this.seconds = (file.op - file.ip) / file.fr;
    this.layers = file.layers
      .map(({ ip, op, ks, shapes }) => ({
        first: ip,
        end: op,
        draw: transformed(ks, shapes.map(readGroup)),
      }))
      .reverse();
  }

  /** Fits the moment at this progress, 0 to 1, into the rectangle. What flies out of it shows there too. */
  draw(canvas: CanvasRenderingContext2D, rect: Rect, progress: number): void {
    const { ip, op } = this.file;
    const frame = ip + clamp(progress, 0, 1) * (op - ip);
    canvas.save();
    canvas.translate(rect.left, rect.top);
    canvas.scale(rect.width / this.width, rect.height / this.height);
    for (const { first, end, draw } of this.layers) {
      // The last frame stays for as long as somebody looks at it.
      if (frame >= first && (frame < end || end === op)) draw(canvas, frame, canvas.globalAlpha);
    }
    canvas.restore();
  }
}
