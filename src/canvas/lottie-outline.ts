/*
 * Turns the outlines of a group into what drawing needs: a path for each frame, a bounding area
 * and a length. Each outline's tracks are read once into a function that adds it to a path, and
 * outlines that stay still share one finished path. Bezier shapes are split into curves in one
 * place, so the drawn line and the measured length follow the same segments.
 */
import { cornersOf, type Point, type Rect, rectAround, rectOf } from "./geometry";
import type { Curves, Outline } from "./lottie-format";
import { isFixed, readTrack } from "./lottie-track";

/** Reads the outlines of one group as a path. Outlines that never change are built only once. */
export function readOutlines(outlines: readonly Outline[]): (frame: number) => Path2D {
  const adders = outlines.map(readOutline);
  const build = (frame: number) => {
    const path = new Path2D();
    for (const add of adders) add(path, frame);
    return path;
  };
  if (!outlines.every(isStill)) return build;
  // Built now, since the first frame is busy enough.
  const built = build(0);
  return () => built;
}

const isStill = (outline: Outline): boolean =>
  outline.ty === "sh" || (isFixed(outline.p) && isFixed(outline.s));

/** The area of outlines that never change; otherwise `undefined`. */
export const areaOf = (outlines: readonly Outline[]): Rect | undefined =>
  outlines.every(isStill) ? rectOf(outlines.flatMap(pointsAround)) : undefined;

/** Points whose bounding box contains the whole outline. */
function pointsAround(outline: Outline): Point[] {
  // A Bezier curve never leaves the hull of its ends and handles, so these points are enough. The
  // result may be larger than the shape, but not smaller.
  if (outline.ty === "sh") {
    const { v, i, o } = outline.ks.k;
    // The offset [0, 0] gives the corner itself. A corner at 10, 20 with a handle of 5, -3 also
    // gives 15, 17.
    return v.flatMap(([x, y], at) =>
      [[0, 0], i[at], o[at]].map(([right = 0, down = 0] = []) => ({ x: x + right, y: y + down })),
    );
  }
  const [x = 0, y = 0] = readTrack(outline.p)(0);
  const [width, height] = readTrack(outline.s)(0);
  return cornersOf(rectAround({ x, y }, width ?? 0, height));
}

function readOutline(outline: Outline): (path: Path2D, frame: number) => void {
  if (outline.ty === "sh") return (path) => addCurves(path, outline.ks.k);
  const centre = readTrack(outline.p);
  const size = readTrack(outline.s);
  const radius = outline.ty === "rc" ? readTrack(outline.r) : undefined;
  return (path, frame) => {
    const [x = 0, y = 0] = centre(frame);
    const [width = 0, height = 0] = size(frame);
    if (radius) {
      path.roundRect(x - width / 2, y - height / 2, width, height, radius(frame)[0]);
    } else {
      // An ellipse starts at its rightmost point. Without this move, a line would join it to the
      // outline added before.
      path.moveTo(x + width / 2, y);
      path.ellipse(x, y, width / 2, height / 2, 0, 0, 2 * Math.PI);
    }
  };
}

/** Start, two handles and end: x and y of each. */
type Curve = [number, number, number, number, number, number, number, number];

function curvesOf({ v, i, o, c }: Curves): Curve[] {
  return v.flatMap((start, at): Curve[] => {
    const next = (at + 1) % v.length;
    const [end, out, into] = [v[next], o[at], i[next]];
    // The last corner leads back to the first one only in a closed shape. With three corners, an
    // open shape has two curves and a closed one three.
    if (!end || !out || !into || (next === 0 && !c)) return [];
    return [[...start, start[0] + out[0], start[1] + out[1], end[0] + into[0], end[1] + into[1], ...end]];
  });
}

function addCurves(path: Path2D, curves: Curves): void {
  for (const [at, [x, y, ...rest]] of curvesOf(curves).entries()) {
    // Only the first curve needs a move, since each later one starts where the last one ended.
    if (at === 0) path.moveTo(x, y);
    path.bezierCurveTo(...rest);
  }
  if (curves.c) path.closePath();
}

const steps = 24;

/**
 * Adds up 24 straight pieces per curve, which comes out slightly short on bends.
 */
export function lengthOf(curves: Curves): number {
  let length = 0;
  for (const [x1, y1, x2, y2, x3, y3, x4, y4] of curvesOf(curves)) {
    let [x, y] = [x1, y1];
    for (let step = 1; step <= steps; step++) {
      const t = step / steps;
      const u = 1 - t;
      const nextX = u * u * u * x1 + 3 * u * u * t * x2 + 3 * u * t * t * x3 + t * t * t * x4;
      const nextY = u * u * u * y1 + 3 * u * u * t * y2 + 3 * u * t * t * y3 + t * t * t * y4;
      length += Math.hypot(nextX - x, nextY - y);
      [x, y] = [nextX, nextY];
    }
  }
  return length;
}
