/*
 * Places a part by its transform, and decides whether it is worth a stamp. The transform's tracks
 * are combined into one matrix per frame, which applies to whatever the part draws. If the
 * transform never changes, the part's area is passed on in the coordinates of its parent, so that
 * a stamp can be made further up.
 */
import { cornersOf, type Rect, rectOf } from "./geometry";
import type { Transform } from "./lottie-format";
import type { Part } from "./lottie-shapes";
import type { LottieStamps } from "./lottie-stamps";
import { first, isFixed, readTrack } from "./lottie-track";

/** In the form that a canvas takes. */
type Matrix = [a: number, b: number, c: number, d: number, x: number, y: number];

/** Applies a transform to a part. A part that only moves as a whole becomes a stamp. */
export function transformed(transform: Transform, part: Part, stamps: LottieStamps): Part {
  const { p, a, s, r, o = { k: 100 } } = transform;
  const matrixAt = readMatrix(transform);
  const fade = readTrack(o);
  const movers = ["s" in p ? [p.x, p.y] : p, a, s, r, o].flat();
  const isStill = movers.every((property) => !property || isFixed(property));
  const still = isStill ? matrixAt(0) : undefined;
  const area = still && part.area && moved(part.area, still);
  // The part itself is still, but its transform isn't: this is the highest level at which it can
  // be drawn once. Parts without an area keep drawing their outlines.
  const draw = part.area && !area ? stamps.add(part.draw, part.area) : part.draw;
  return {
    draw: (canvas, frame, opacity) => {
      const shown = (opacity * first(fade, frame)) / 100;
      const matrix = shown > 0 && matrixAt(frame);
      if (!matrix) return;
      canvas.save();
      canvas.transform(...matrix);
      draw(canvas, frame, shown);
      canvas.restore();
    },
    area,
  };
}

/** Returns `undefined` at size 0: most parts of a burst are invisible at any given time. */
function readMatrix({ p, a, s, r }: Transform): (frame: number) => Matrix | undefined {
  const position = "s" in p ? readTrack(p.x) : readTrack(p);
  const height = "s" in p ? readTrack(p.y) : undefined;
  const anchor = readTrack(a ?? { k: [0, 0] });
  const scale = readTrack(s ?? { k: [100, 100] });
  const turn = readTrack(r ?? { k: 0 });
  return (frame) => {
    const [scaleX = 100, scaleY = 100] = scale(frame);
    if (scaleX === 0 || scaleY === 0) return undefined;
    const [x = 0, y = 0] = position(frame);
    const [anchorX = 0, anchorY = 0] = anchor(frame);
    const angle = (first(turn, frame) * Math.PI) / 180;
    // Dividing by 100 here turns the scale from per cent into a factor.
    const [cos, sin] = [Math.cos(angle) / 100, Math.sin(angle) / 100];
    const [a, b, c, d] = [cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY];
    // The anchor ends up at the position. A turn by 90 degrees at position 100, 0 gives 0, 1, -1,
    // 0, 100, 0, which takes the point 10, 5 to 95, 10.
    return [
      a,
      b,
      c,
      d,
      x - a * anchorX - c * anchorY,
      (height ? first(height, frame) : y) - b * anchorX - d * anchorY,
    ];
  };
}

/**
 * All four corners are needed, since a turn can make any of them the outermost.
 */
const moved = (area: Rect, [a, b, c, d, left, top]: Matrix): Rect =>
  rectOf(cornersOf(area).map(({ x, y }) => ({ x: a * x + c * y + left, y: b * x + d * y + top })));
