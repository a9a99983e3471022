import { createAtom } from "mobx";
import { argbToCss } from "../base/colour";
import type { Point } from "./geometry";

interface TextShadow {
  readonly colour: number;
  readonly offsetX: number;
  readonly offsetY: number;
  readonly blur: number;
}

/** Our icons are letters in a font of their own. */
type FontFamily = "NunitoBlack" | "FontIcons";

interface TextLook {
  readonly fontFamily?: FontFamily;
  readonly colour: number;
  readonly fontSize: number;
  /** Wider texts are shrunk to fit. */
  readonly maxWidth?: number;
  readonly shadows?: readonly TextShadow[];
  /** Drawn under the letters. */
  readonly outline?: { readonly colour: number; readonly width: number };
}

interface TextBox {
  readonly width: number;
  readonly height: number;
  /** From the top of the text's box down to the baseline. */
  readonly ascent: number;
}

interface LaidOutText extends TextBox {
  readonly fontSize: number;
}

/** The letters of Hebrew, Arabic and related scripts. */
const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

const smallestFontSize = 6;

/**
 * All texts are drawn in this font size and scaled. Browsers look up a font again for each size, which takes slow
 * phones several milliseconds in the middle of a game.
 */
const writtenSize = 32;

const fontFamilies: ReadonlySet<string> = new Set<FontFamily>(["NunitoBlack", "FontIcons"]);

/** A canvas outside the page: for one in the page, browsers would lay out the whole page before measuring. */
let ruler: CanvasRenderingContext2D | undefined;

/** By font and text, at the size in which texts are drawn. */
const boxes = new Map<string, TextBox>();
const keptBoxes = 200;

/** A font may load after its first texts are shown: they then have to be measured and drawn again. */
const fonts = createAtom(
  "fonts",
  () => {
    document.fonts.addEventListener("loadingdone", didLoadFonts);
    // Fonts may have loaded while no canvas was shown.
    boxes.clear();
  },
  () => document.fonts.removeEventListener("loadingdone", didLoadFonts),
);

function didLoadFonts(event: Event): void {
  const { fontfaces } = event as FontFaceSetLoadEvent;
  if (!fontfaces.some(({ family }) => fontFamilies.has(family))) return;
  boxes.clear();
  fonts.reportChanged();
}

/** A text style of the game canvas. */
export class CustomTextConfig {
  constructor(readonly look: TextLook) {}

  with(change: Partial<TextLook>): CustomTextConfig {
    return new CustomTextConfig({ ...this.look, ...change });
  }

  measure(text: string): LaidOutText {
    const { fontSize, maxWidth = Number.POSITIVE_INFINITY } = this.look;
    const box = boxOf(this.font, text);
    const largest = Math.max((maxWidth * writtenSize) / box.width, smallestFontSize);
    const size = Math.min(fontSize, largest);
    const scale = size / writtenSize;
    return {
      fontSize: size,
      width: scale * box.width,
      height: scale * box.height,
      ascent: scale * box.ascent,
    };
  }

  /** The anchor is the point of the text's box that is placed at the position, in shares of the box's size. */
  render(
    canvas: CanvasRenderingContext2D,
    text: string,
    position: Point,
    anchor: Point = { x: 0.5, y: 0.5 },
  ): void {
    const { colour, shadows = [], outline } = this.look;
    const { fontSize, width, height, ascent } = this.measure(text);
    const scale = fontSize / writtenSize;
    // Shadows are measured in the canvas's own pixels, whatever its scale.
    const pixel = canvas.getTransform().a;
    canvas.save();
    canvas.translate(position.x - anchor.x * width, position.y - anchor.y * height + ascent);
    canvas.scale(scale, scale);
    canvas.font = this.font;
    canvas.textAlign = "left";
    canvas.textBaseline = "alphabetic";
    // On a page that is read from right to left, "+27" would otherwise become "27+".
    canvas.direction = rightToLeft.test(text) ? "rtl" : "ltr";
    canvas.fillStyle = argbToCss(colour);
    for (const shadow of shadows) {
      canvas.shadowColor = argbToCss(shadow.colour);
      canvas.shadowOffsetX = shadow.offsetX * pixel;
      canvas.shadowOffsetY = shadow.offsetY * pixel;
      canvas.shadowBlur = shadow.blur * pixel;
      canvas.fillText(text, 0, 0);
    }
    canvas.shadowColor = "transparent";
    if (outline) {
      canvas.strokeStyle = argbToCss(outline.colour);
      canvas.lineWidth = outline.width / scale;
      canvas.lineJoin = "round";
      canvas.strokeText(text, 0, 0);
    }
    canvas.fillText(text, 0, 0);
    canvas.restore();
  }

  /** The fallback for scripts that this font lacks has the same weight. */
  private get font(): string {
    // With another family after the system's, browsers would look that up as well, which takes longer than a frame.
    return `900 ${writtenSize}px ${this.look.fontFamily ?? "NunitoBlack"}, system-ui`;
  }
}

/** Each text is measured once. All digits are equally wide, so a changing score is measured only once per length. */
function boxOf(font: string, text: string): TextBox {
  fonts.reportObserved();
  const shape = text.replace(/\d/g, "0");
  const known = boxes.get(font + shape);
  if (known) return known;
  ruler ??= document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D;
  ruler.font = font;
  // Firefox 115 doesn't report the font's height; these are the values of our font.
  const {
    width,
    fontBoundingBoxAscent = 1.01 * writtenSize,
    fontBoundingBoxDescent = 0.35 * writtenSize,
  } = ruler.measureText(shape);
  const box = {
    width,
    height: fontBoundingBoxAscent + fontBoundingBoxDescent,
    ascent: fontBoundingBoxAscent,
  };
  if (boxes.size === keptBoxes) boxes.clear();
  boxes.set(font + shape, box);
  return box;
}
