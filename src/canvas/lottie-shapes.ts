import type { Gradient, Group, Paint, Property, Transform, Trim } from "./lottie-format";
import { lengthOf, readOutlines } from "./lottie-outline";
import { isFixed, readTrack, type Track } from "./lottie-track";

/** Draws one frame of something, with the opacity of all that holds it. */
export type Draw = (canvas: CanvasRenderingContext2D, frame: number, opacity: number) => void;

const first = (track: Track, frame: number): number => track(frame)[0] ?? 0;

const isPaint = (item: Group["it"][number]): item is Paint => ["fl", "gf", "st", "gs"].includes(item.ty);

/** `breathe` is awaited between two groups. */
export async function readGroup({ it }: Group, breathe: () => Promise<void>): Promise<Draw> {
  const outlines = it.filter((item) => item.ty === "sh" || item.ty === "el" || item.ty === "rc");
  const path = readOutlines(outlines);
  const trim = it.find((item) => item.ty === "tm");
  const length = outlines.reduce(
    (sum, item) => sum + (trim && item.ty === "sh" ? lengthOf(item.ks.k) : 0),
    0,
  );
  const parts: Draw[] = [];
  for (const item of it) {
    if (item.ty === "gr") parts.push(await readGroup(item, breathe));
    else if (isPaint(item)) parts.push(readPaint(item, path, trim && readDashes(trim, length)));
  }
  await breathe();
  const transform = it.find((item) => item.ty === "tr");
  return transform ? transformed(transform, parts) : stacked(parts);
}

/** What comes first in a file lies on top. */
function stacked(parts: readonly Draw[]): Draw {
  const fromBelow = [...parts].reverse();
  return (canvas, frame, opacity) => {
    for (const draw of fromBelow) draw(canvas, frame, opacity);
  };
}

export function transformed({ p, a, s, r, o }: Transform, parts: readonly Draw[]): Draw {
  const draw = stacked(parts);
  const isStill = "k" in p && [p, a, r].every((property) => isAlways(property, 0));
  if (isStill && isAlways(s, 100) && isAlways(o, 100)) return draw;
  const position = "s" in p ? readTrack(p.x) : readTrack(p);
  const height = "s" in p ? readTrack(p.y) : undefined;
  const anchor = readTrack(a ?? { k: [0, 0] });
  const scale = readTrack(s ?? { k: [100, 100] });
  const turn = readTrack(r ?? { k: 0 });
  const fade = readTrack(o ?? { k: 100 });
  return (canvas, frame, opacity) => {
    const shown = (opacity * first(fade, frame)) / 100;
    const [scaleX = 100, scaleY = 100] = scale(frame);
    if (shown <= 0 || scaleX === 0 || scaleY === 0) return;
    const [x = 0, y = 0] = position(frame);
    const [anchorX = 0, anchorY = 0] = anchor(frame);
    const angle = (first(turn, frame) * Math.PI) / 180;
    const [cos, sin] = [Math.cos(angle) / 100, Math.sin(angle) / 100];
    const [a, b, c, d] = [cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY];
    canvas.save();
    // All in one: confetti has hundreds of parts.
    canvas.transform(
      a,
      b,
      c,
      d,
      x - a * anchorX - c * anchorY,
      (height ? first(height, frame) : y) - b * anchorX - d * anchorY,
    );
    draw(canvas, frame, shown);
    canvas.restore();
  };
}

/** The property changes nothing, in any frame. */
const isAlways = (property: Property | undefined, value: number): boolean =>
  property === undefined || (isFixed(property) && [property.k].flat().every((part) => part === value));

type Dashes = (frame: number) => { dash: number[]; offset: number } | undefined;

/** One dash as long as the part of the line that shows, pushed along to its place. */
function readDashes({ s, e }: Trim, length: number): Dashes {
  const start = readTrack(s);
  const end = readTrack(e);
  return (frame) => {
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
    style ??= "g" in paint ? makeGradient(canvas, paint) : toCss(paint.c.k);
    canvas.globalAlpha = (opacity * first(opacityOf, frame)) / 100;
    if (!widthOf) {
      canvas.fillStyle = style;
      canvas.fill(path(frame));
      return;
    }
    const width = first(widthOf, frame);
    const part = dashes?.(frame);
    if (width <= 0 || (dashes && !part)) return;
    canvas.strokeStyle = style;
    canvas.lineWidth = width;
    canvas.lineCap = "round";
    canvas.lineJoin = "round";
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
    gradient.addColorStop(place, toCss(colour, numbers[4 * g.p + 2 * stop + 1]));
  }
  return gradient;
}

/** Red, green and blue from 0 to 1. */
const toCss = ([red = 0, green = 0, blue = 0]: readonly number[], opacity = 1): string =>
  `rgb(${255 * red} ${255 * green} ${255 * blue} / ${opacity})`;
