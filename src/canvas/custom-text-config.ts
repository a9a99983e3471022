import { createAtom } from "mobx";
import { argbToCss } from "../base/colour";
import type { Point } from "./geometry";

interface TextShadow {
  readonly colour: number;
  readonly offsetX: number;
  readonly offsetY: number;
  readonly blur: number;
}

/** Our icons are letters of a font of their own. */
type FontFamily = "NunitoBlack" | "FontIcons";

interface TextLook {
  readonly fontFamily?: FontFamily;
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

/** The letters of Hebrew, Arabic and their kin. */
const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

const smallestFontSize = 6;
const keptTexts = 10;

const fontFamilies: ReadonlySet<string> = new Set<FontFamily>(["NunitoBlack", "FontIcons"]);

/** A font may come after the first texts in it: whatever was measured and drawn without it is due anew. */
const fonts = createAtom(
  "fonts",
  () => document.fonts.addEventListener("loadingdone", didLoadFonts),
  () => document.fonts.removeEventListener("loadingdone", didLoadFonts),
);
let fontLoads = 0;

function didLoadFonts(event: Event): void {
  const { fontfaces } = event as FontFaceSetLoadEvent;
  if (!fontfaces.some(({ family }) => fontFamilies.has(family))) return;
  fontLoads += 1;
  fonts.reportChanged();
}

/**
 * A text style of the game canvas. Each text is measured once and kept while it is among the latest ten. Our digits are
 * equally wide: a score is measured once for all that it counts through.
 */
export class CustomTextConfig {
  private readonly cache = new Map<string, LaidOutText>();
  private measuredAt = fontLoads;

  constructor(readonly look: TextLook) {}

  with(change: Partial<TextLook>): CustomTextConfig {
    return new CustomTextConfig({ ...this.look, ...change });
  }

  measure(canvas: CanvasRenderingContext2D, text: string): LaidOutText {
    fonts.reportObserved();
    if (this.measuredAt !== fontLoads) this.cache.clear();
    this.measuredAt = fontLoads;
    const shape = text.replace(/\d/g, "0");
    const known = this.cache.get(shape);
    if (known) return known;
    const laidOut = this.fit(canvas, shape);
    this.cache.set(shape, laidOut);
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
    // A page from right to left would turn "+27" round.
    canvas.direction = rightToLeft.test(text) ? "rtl" : "ltr";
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

  private fit(canvas: CanvasRenderingContext2D, text: string): LaidOutText {
    const { fontFamily = "NunitoBlack", fontSize, maxWidth = Number.POSITIVE_INFINITY } = this.look;
    let size = fontSize;
    let laidOut = layOut(canvas, text, fontFamily, size);
    // Letters don't shrink evenly: a second time takes what the first one has left.
    for (let time = 0; time < 2 && laidOut.width > maxWidth; time++) {
      size = Math.max((size * maxWidth) / laidOut.width, smallestFontSize);
      laidOut = layOut(canvas, text, fontFamily, size);
    }
    return laidOut;
  }
}

/** Shadows are measured in the canvas's own pixels, whatever its scale. */
const scaleOf = (canvas: CanvasRenderingContext2D): number => canvas.getTransform().a;

/** Scripts that the font doesn't have come as heavy as it is. */
function layOut(canvas: CanvasRenderingContext2D, text: string, family: string, size: number): LaidOutText {
  // One more family behind the system's own, and browsers look for it anew in each size: longer than a frame.
  const font = `900 ${size}px ${family}, system-ui`;
  canvas.font = font;
  // Firefox 115 can't tell how high a font is: then it's as high as ours.
  const {
    width,
    fontBoundingBoxAscent = 1.01 * size,
    fontBoundingBoxDescent = 0.35 * size,
  } = canvas.measureText(text);
  return {
    font,
    width,
    height: fontBoundingBoxAscent + fontBoundingBoxDescent,
    ascent: fontBoundingBoxAscent,
  };
}
