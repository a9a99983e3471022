export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Rect extends Size {
  readonly left: number;
  readonly top: number;
}

export const rectAround = (centre: Point, width: number, height = width): Rect => ({
  left: centre.x - width / 2,
  top: centre.y - height / 2,
  width,
  height,
});

export const centreOf = (rect: Rect): Point => ({
  x: rect.left + rect.width / 2,
  y: rect.top + rect.height / 2,
});

export const cornersOf = ({ left, top, width, height }: Rect): Point[] => [
  { x: left, y: top },
  { x: left + width, y: top },
  { x: left, y: top + height },
  { x: left + width, y: top + height },
];

/** The smallest rectangle around all of these points. */
export function rectOf(points: readonly Point[]): Rect {
  const left = Math.min(...points.map(({ x }) => x));
  const top = Math.min(...points.map(({ y }) => y));
  const right = Math.max(...points.map(({ x }) => x));
  const bottom = Math.max(...points.map(({ y }) => y));
  return { left, top, width: right - left, height: bottom - top };
}

/** The same rectangle with every side moved outwards. */
export const inflated = (rect: Rect, by: number): Rect => ({
  left: rect.left - by,
  top: rect.top - by,
  width: rect.width + 2 * by,
  height: rect.height + 2 * by,
});

/** The same rectangle in another size, around the same centre. */
export const scaled = (rect: Rect, scale: number): Rect =>
  rectAround(centreOf(rect), scale * rect.width, scale * rect.height);

/** The left and top edges belong to the rectangle, the right and bottom ones don't. */
export const contains = (rect: Rect, point: Point): boolean =>
  point.x >= rect.left &&
  point.x < rect.left + rect.width &&
  point.y >= rect.top &&
  point.y < rect.top + rect.height;

export const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);
