/**
 * The part of the Lottie format that our animations are written in: shape layers with fills, strokes, gradients
 * and trimmed lines, all of it movable. Files may say more; what isn't here isn't drawn.
 */

interface Handle {
  x: number;
  y: number;
}

/** The numbers at a frame, and how they go on to the next key: along the curve from o to i, or in one jump. */
export interface Key {
  t: number;
  s: number[];
  o?: Handle;
  i?: Handle;
  h?: 1;
}

/** Fixed numbers, or keys in the order of time. */
export interface Property {
  k: number | number[] | Key[];
}

/** Sizes and opacities are in per cent, turns in degrees. */
export interface Transform {
  /** One point, or its two sides with a movement of their own each. */
  p: Property | { s: true; x: Property; y: Property };
  a?: Property;
  s?: Property;
  r?: Property;
  o?: Property;
}

type Points = [number, number][];

/** Corners, each with a handle towards the one before it (i) and one towards the next (o), both seen from itself. */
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
  /** 1 runs straight from s to e; 2 spreads around s as far as e. */
  t: 1 | 2;
  s: { k: [number, number] };
  e: { k: [number, number] };
  /** First all stops as place, red, green and blue, then all as place and opacity. */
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

/** Its paints colour its outlines. What comes first lies on top. */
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
  /** Frames a second, the first frame, and the one after the last. */
  fr: number;
  ip: number;
  op: number;
  layers: Layer[];
}
