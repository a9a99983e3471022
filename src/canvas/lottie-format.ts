/**
 * The part of the Lottie format that our animations use: shape layers with fills, strokes, gradients and trimmed lines,
 * all of which can be animated. Anything else in a file is ignored.
 */

interface Handle {
  x: number;
  y: number;
}

/** The values at a frame, and how they change until the next key: along the curve from o to i, or in one jump. */
export interface Key {
  t: number;
  s: number[];
  o?: Handle;
  i?: Handle;
  h?: 1;
}

/** Fixed values, or keys in chronological order. */
export interface Property {
  k: number | number[] | Key[];
}

/** Sizes and opacities are in per cent, rotations in degrees. */
export interface Transform {
  /** One point, or separate tracks for x and y. */
  p: Property | { s: true; x: Property; y: Property };
  a?: Property;
  s?: Property;
  r?: Property;
  o?: Property;
}

type Points = [number, number][];

/** Corners, each with a handle towards the previous one (i) and one towards the next (o), relative to the corner. */
export interface Curves {
  v: Points;
  i: Points;
  o: Points;
  c: boolean;
}

export type Outline =
  | { ty: "sh"; ks: { k: Curves } }
  | { ty: "el"; p: Property; s: Property }
  | { ty: "rc"; p: Property; s: Property; r: Property };

export interface Gradient {
  /** 1 is linear, from s to e; 2 is radial, around s with e on its edge. */
  t: 1 | 2;
  s: { k: [number, number] };
  e: { k: [number, number] };
  /** First all colour stops as position, red, green and blue, then all opacity stops as position and opacity. */
  g: { p: number; k: { k: number[] } };
}

interface Colour {
  c: { k: number[] };
}

export type Paint = { o: Property } & (
  | ({ ty: "fl" } & Colour)
  | ({ ty: "gf" } & Gradient)
  | ({ ty: "st"; w: Property } & Colour)
  | ({ ty: "gs"; w: Property } & Gradient)
);

/** Shows only this part of the group's lines, in per cent of their length. */
export interface Trim {
  ty: "tm";
  s: Property;
  e: Property;
}

/** The group's paints apply to its outlines. Earlier items are on top. */
export interface Group {
  ty: "gr";
  it: (Group | Outline | Paint | Trim | ({ ty: "tr" } & Transform))[];
}

interface Layer {
  ip: number;
  op: number;
  ks: Transform;
  shapes: Group[];
}

export interface LottieFile {
  w: number;
  h: number;
  /** Frames per second, the first frame, and the one after the last. */
  fr: number;
  ip: number;
  op: number;
  layers: Layer[];
}
