/** Times are in seconds here, and in whole frames in the files. */
const frameRate = 60;

const frameAt = (seconds) => Math.round(seconds * frameRate);

/** Easing curves between two keyframes, as their two Bézier handles. */
const curves = {
  linear: undefined,
  out: [0.22, 0.9, 0.36, 1],
  soft: [0.45, 0.05, 0.55, 0.95],
  in: [0.5, 0, 0.75, 0.4],
  /** Overshoots the end value and returns. */
  back: [0.3, 1.7, 0.55, 1],
  /** Moves back a little before it starts. */
  windUp: [0.5, -0.5, 0.75, 0.5],
};

const list = (value) => (Array.isArray(value) ? value : [value]);

/** An animated value, with keyframes of [seconds, value, curve to the next keyframe]. */
export function keys(...points) {
  return {
    a: 1,
    k: points.map(([seconds, value, curve = "soft"], index) => ({
      t: frameAt(seconds),
      s: list(value),
      ...(index < points.length - 1 && handles(curves[curve])),
    })),
  };
}

const handles = ([x1, y1, x2, y2] = [0.33, 0.33, 0.67, 0.67]) => ({
  o: { x: x1, y: y1 },
  i: { x: x2, y: y2 },
});

export const still = (value) => ({ a: 0, k: value });

/**
 * Approximates a function of the time since `start`, for this many seconds. Each piece of the curve has the function's
 * speed at both ends, so two or three pieces are enough for a throw.
 */
export function follow(place, start, seconds, pieces = 2) {
  const speed = (time) => (place(time + 1e-4) - place(time - 1e-4)) / 2e-4;
  const step = seconds / pieces;
  return {
    a: 1,
    k: Array.from({ length: pieces + 1 }, (_, index) => {
      const from = index * step;
      const way = place(from + step) - place(from) || 1e-3;
      return {
        t: frameAt(start + from),
        s: [place(from)],
        ...(index < pieces &&
          handles([1 / 3, (speed(from) * step) / 3 / way, 2 / 3, 1 - (speed(from + step) * step) / 3 / way])),
      };
    }),
  };
}

/**
 * A group with position, scale (1 is full size), rotation and opacity, each as a fixed value or as keyframes. Defaults are
 * left out of the file.
 */
export function part(items, /** @type {any} */ { x, y, at = [0, 0], anchor, scale, turn, fade }) {
  const apart = x !== undefined || y !== undefined;
  const transform = {
    ty: "tr",
    p: apart ? { s: true, x: property(x ?? at[0]), y: property(y ?? at[1]) } : property(at),
    a: anchor && property(anchor),
    s: scale && changed(property(scale), (size) => [100 * size[0], 100 * (size[1] ?? size[0])]),
    r: turn && property(turn),
    o: changed(property(fade ?? 1), ([opacity]) => [100 * opacity]),
  };
  return { ty: "gr", it: [...items.flat(Number.POSITIVE_INFINITY), transform] };
}

const property = (value) => (value.k === undefined ? still(value) : value);

const changed = ({ a, k }, change) =>
  a ? { a, k: k.map((key) => ({ ...key, s: change(key.s) })) } : still(change(list(k)));

/** A whole animation. The first part is on top. */
export function animation({ width, height, seconds, parts }) {
  const end = frameAt(seconds);
  const place = {
    p: still([0, 0, 0]),
    a: still([0, 0, 0]),
    s: still([100, 100, 100]),
    r: still(0),
    o: still(100),
  };
  const layer = {
    ty: 4,
    ind: 1,
    ip: 0,
    op: end,
    st: 0,
    ks: place,
    shapes: parts.flat(Number.POSITIVE_INFINITY),
  };
  return { v: "5.7.0", fr: frameRate, ip: 0, op: end, w: width, h: height, assets: [], layers: [layer] };
}
