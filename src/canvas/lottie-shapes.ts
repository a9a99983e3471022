/*
 * Reads a group of an animation into a single part that can draw any frame. Each paint in the
 * group draws all outlines of that group, nested groups are read recursively, and the results are
 * stacked and then placed by the group's transform. Areas travel upwards together with the draw
 * functions: as long as one is known, the content is unchanging, and the transform can turn it
 * into a stamp. Opacity travels downwards and is multiplied on the way.
 */
import { cornersOf, inflated, type Rect, rectOf } from "./geometry";
import type { Gradient, Group, Paint, Trim } from "./lottie-format";
import { areaOf, lengthOf, readOutlines } from "./lottie-outline";
import type { LottieStamps } from "./lottie-stamps";
import { first, isFixed, readTrack } from "./lottie-track";
import { transformed } from "./lottie-transform";

/** Draws one frame of something, with the combined opacity of everything that contains it. */
export type Draw = (canvas: CanvasRenderingContext2D, frame: number, opacity: number) => void;

/** A part of an animation. Its area is known only if it never changes. */
export interface Part {
  readonly draw: Draw;
  readonly area?: Rect | undefined;
}

const isPaint = (item: Group["it"][number]): item is Paint => ["fl", "gf", "st", "gs"].includes(item.ty);

/** `pauseIfLong` is awaited between two groups. */
export async function readGroup(
  { it }: Group,
  stamps: LottieStamps,
  pauseIfLong: () => Promise<void>,
): Promise<Part> {
  const outlines = it.filter((item) => item.ty === "sh" || item.ty === "el" || item.ty === "rc");
  const path = readOutlines(outlines);
  const trim = it.find((item) => item.ty === "tm");
  // The length only matters for trimming, so it isn't measured without a trim.
  const length = outlines.reduce(
    (sum, item) => sum + (trim && item.ty === "sh" ? lengthOf(item.ks.k) : 0),
    0,
  );
  // A trimmed line may change in each frame, so it gets no area and is never copied from a stamp.
  const area = trim ? undefined : areaOf(outlines);
  const parts: Part[] = [];
  for (const item of it) {
    if (item.ty === "gr") parts.push(await readGroup(item, stamps, pauseIfLong));
    else if (isPaint(item)) {
      const draw = readPaint(item, path, trim && readDashes(trim, length));
      parts.push({ draw, area: area && painted(area, item) });
    }
  }
  await pauseIfLong();
  const transform = it.find((item) => item.ty === "tr");
  return transform ? transformed(transform, stacked(parts), stamps) : stacked(parts);
}

/** Earlier items of a file are on top. */
export function stacked(parts: readonly Part[]): Part {
  const fromBelow = parts.map(({ draw }) => draw).reverse();
  // Unknown areas drop out here, so a lower count than that of the parts means that at least one
  // part changes. The whole stack then has no area either.
  const areas = parts.flatMap(({ area }) => area ?? []);
  return {
    draw: (canvas, frame, opacity) => {
      for (const draw of fromBelow) draw(canvas, frame, opacity);
    },
    area: areas.length === parts.length ? rectOf(areas.flatMap(cornersOf)) : undefined,
  };
}

/** A stroke extends beyond its outline. */
function painted(area: Rect, paint: Paint): Rect | undefined {
  const width = "w" in paint ? paint.w : { k: 0 };
  // Half the width would reach the edge of a straight stroke; the full width leaves some room. A
  // fill counts as width 0 and keeps its area.
  return isFixed(paint.o) && isFixed(width) ? inflated(area, first(readTrack(width), 0)) : undefined;
}

type Dashes = (frame: number) => { dash: number[]; offset: number } | undefined;

/** A single dash as long as the visible part of the line, moved to its position. */
function readDashes({ s, e }: Trim, length: number): Dashes {
  const start = readTrack(s);
  const end = readTrack(e);
  return (frame) => {
    // With a length of 200, a trim from 25 to 75 gives from = 50 and shown = 100: a dash of 100,
    // moved forwards by 50. The gap of 400 is longer than the line, so no second dash appears.
    const from = (first(start, frame) / 100) * length;
    const shown = (first(end, frame) / 100) * length - from;
    return shown > 0 ? { dash: [shown, 2 * length], offset: -from } : undefined;
  };
}

function readPaint(paint: Paint, path: (frame: number) => Path2D, dashes: Dashes | undefined): Draw {
  const opacityOf = readTrack(paint.o);
  const widthOf = "w" in paint ? readTrack(paint.w) : undefined;
  let style: string | CanvasGradient | undefined;

  return (canvas, frame, opacity) => {
    // Made in the first frame, as a gradient needs a canvas, and then reused.
    style ??= "g" in paint ? makeGradient(canvas, paint) : toCss(paint.c.k);
    canvas.globalAlpha = (opacity * first(opacityOf, frame)) / 100;
    if (!widthOf) {
      canvas.fillStyle = style;
      canvas.fill(path(frame));
      return;
    }
    const width = first(widthOf, frame);
    const part = dashes?.(frame);
    // A canvas ignores a line width of 0 and would keep the previous one. A trim that shows
    // nothing must also stop here, or the empty dash list below would draw the whole line.
    if (width <= 0 || (dashes && !part)) return;
    canvas.strokeStyle = style;
    canvas.lineWidth = width;
    canvas.lineCap = "round";
    canvas.lineJoin = "round";
    // Also set without a trim, so that no dashes remain from an earlier stroke.
    canvas.setLineDash(part?.dash ?? []);
    canvas.lineDashOffset = part?.offset ?? 0;
    canvas.stroke(path(frame));
  };
}

function makeGradient(canvas: CanvasRenderingContext2D, { t, s, e, g }: Gradient): CanvasGradient {
  const [x, y] = s.k;
  const gradient =
    t === 1
      ? canvas.createLinearGradient(x, y, ...e.k)
      : canvas.createRadialGradient(x, y, 0, x, y, Math.hypot(e.k[0] - x, e.k[1] - y));
  const numbers = g.k.k;
  for (let stop = 0; stop < g.p; stop++) {
    const [place = 0, ...colour] = numbers.slice(4 * stop, 4 * stop + 4);
    // With two stops, the colours take the numbers 0 to 7, and the opacity of the second stop is
    // at 4 * 2 + 2 * 1 + 1 = 11. Without opacity stops, the colours are opaque.
    gradient.addColorStop(place, toCss(colour, numbers[4 * g.p + 2 * stop + 1]));
  }
  return gradient;
}

/** Red, green and blue are from 0 to 1. */
const toCss = ([red = 0, green = 0, blue = 0]: readonly number[], opacity = 1): string =>
  `rgb(${255 * red} ${255 * green} ${255 * blue} / ${opacity})`;
