import { lerp } from "./numbers";

/** The height at x of the line through these points, which go from left to right; 0 beside the line. */
export function lerpDouble(xs: readonly number[], ys: readonly number[], x: number): number {
  const end = xs.findIndex((right, at) => at > 0 && x <= right);
  const left = xs[end - 1];
  const right = xs[end];
  if (left === undefined || right === undefined || x < left) return 0;
  return lerp(ys[end - 1] ?? 0, ys[end] ?? 0, (x - left) / (right - left));
}
