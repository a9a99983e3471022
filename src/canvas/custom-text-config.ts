import { argbToCss } from "../base/colour";
import type { Point } from "./geometry";

interface TextShadow {
  readonly colour: number;
  readonly offsetX: number;
  readonly offsetY: number;
  readonly blur: number;
}

interface TextLook {
  readonly colour: number;
  readonly fontSize: number;
  /** Texts that are wider than this get smaller until they fit. */
  readonly maxWidth?: number;
  readonly shadows?: readonly TextShadow[];
  /** Drawn under the letters. */
  readonly outline?: { readonly colour: number; readonly width: number };
}

interface LaidOutText {
  readonly font: string;
  readonly width: number;
  readonly height: number;
  /** From the top of the text's box down to the line that the letters stand on. */
  readonly ascent: number;
}

const smallestFontSize = 6;
const keptTexts = 10;

/** A text style of the game canvas. Each text is measured once and kept while it is among the latest ten. */
export class CustomTextConfig {
  private readonly cache = new Map<string, LaidOutText>();

  constructor(readonly look: TextLook) {}

  with(change: Partial<TextLook>): CustomTextConfig {
    return new CustomTextConfig({ ...this.look, ...change });
  }

  measure(canvas: CanvasRenderingContext2D, text: string): LaidOutText {
    const known = this.cache.get(text);
    if (known) return known;
    let size = this.look.fontSize;
    let laidOut = layOut(canvas, text, size);
    while (
      Math.ceil(laidOut.width) > (this.look.maxWidth ?? Number.POSITIVE_INFINITY) &&
      size > smallestFontSize
    ) {
      size = Math.max(size - 2, smallestFontSize);
      laidOut = layOut(canvas, text, size);
    }
    this.cache.set(text, laidOut);
    const oldest = this.cache.keys().next().value;
    if (this.cache.size > keptTexts && oldest !== undefined) this.cache.delete(oldest);
    return laidOut;
  }

  /** The anchor is the point of the text's box, in shares of its size, that lies on the position. */
  render(
    canvas: CanvasRenderingContext2D,
    text: string,
    position: Point,
    anchor: Point = { x: 0.5, y: 0.5 },
  ): void {
    const { font, width, height, ascent } = this.measure(canvas, text);
    const x = position.x - anchor.x * width;
    const y = position.y - anchor.y * height + ascent;
    canvas.font = font;
    canvas.textAlign = "left";
    canvas.textBaseline = "alphabetic";
    canvas.fillStyle = argbToCss(this.look.colour);
    for (const shadow of this.look.shadows ?? []) {
      canvas.shadowColor = argbToCss(shadow.colour);
      canvas.shadowOffsetX = shadow.offsetX * scaleOf(canvas);
      canvas.shadowOffsetY = shadow.offsetY * scaleOf(canvas);
      canvas.shadowBlur = shadow.blur * scaleOf(canvas);
      canvas.fillText(text, x, y);
    }
    canvas.shadowColor = "transparent";
    if (this.look.outline) {
      canvas.strokeStyle = argbToCss(this.look.outline.colour);
      canvas.lineWidth = this.look.outline.width;
      canvas.lineJoin = "round";
      canvas.strokeText(text, x, y);
    }
    canvas.fillText(text, x, y);
  }
}

/** Shadows are measured in the canvas's own pixels, whatever its scale. */
const scaleOf = (canvas: CanvasRenderingContext2D): number => canvas.getTransform().a;

function layOut(canvas: CanvasRenderingContext2D, text: string, size: number): LaidOutText {
  const font = `${size}px NunitoBlack, sans-serif`;
  canvas.font = font;
  const { width, fontBoundingBoxAscent, fontBoundingBoxDescent } = canvas.measureText(text);
  return {
    font,
    width,
    height: fontBoundingBoxAscent + fontBoundingBoxDescent,
    ascent: fontBoundingBoxAscent,
  };
}
