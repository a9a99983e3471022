import { SIDE } from "./traces.mjs";

/** The side of a field in pixels, each as large as four of a trace. */
export const WIDTH = SIDE / 2;
export const AREA = WIDTH ** 2;

/** Calls back for each row and then each column, with its first index and the distance between its pixels. */
function eachLine(call) {
  for (let row = 0; row < WIDTH; row++) call(row * WIDTH, 1);
  for (let column = 0; column < WIDTH; column++) call(column, WIDTH);
}

/** For each pixel, the minimum of `value + steepness · distance²` over all pixels: the lower envelope of parabolas. */
function below(values, steepness) {
  const result = Float64Array.from(values);
  const line = new Float64Array(WIDTH);
  const owners = new Int32Array(WIDTH);
  const starts = new Float64Array(WIDTH + 1);
  eachLine((from, step) => {
    let last = -1;
    for (let next = 0; next < WIDTH; next++) {
      line[next] = result[from + next * step];
      if (line[next] === Number.POSITIVE_INFINITY) continue;
      let start = Number.NEGATIVE_INFINITY;
      for (; last >= 0; last--) {
        const other = owners[last];
        // From here on, the next parabola is lower.
        start = ((line[next] - line[other]) / steepness / (next - other) + next + other) / 2;
        if (start > starts[last]) break;
        start = Number.NEGATIVE_INFINITY;
      }
      owners[++last] = next;
      starts[last] = start;
    }
    if (last < 0) return;
    starts[last + 1] = Number.POSITIVE_INFINITY;
    for (let at = 0, own = 0; at < WIDTH; at++) {
      while (starts[own + 1] < at) own++;
      result[from + at * step] = line[owners[own]] + steepness * (at - owners[own]) ** 2;
    }
  });
  return result;
}

/** The distance of each marked pixel to the nearest one without a mark. */
export const depthsOf = (marks) =>
  below(
    new Float64Array(AREA).map((_, index) => (marks[index] ? Number.POSITIVE_INFINITY : 0)),
    1,
  ).map(Math.sqrt);

/** Blurs with three box filters of this radius. */
export function blur(values, reach) {
  const result = Float64Array.from(values);
  const line = new Float64Array(WIDTH + 2 * reach);
  eachLine((from, step) => {
    for (let time = 0; time < 3; time++) {
      for (let at = 0; at < line.length; at++) {
        line[at] = result[from + Math.min(WIDTH - 1, Math.max(0, at - reach)) * step];
      }
      let sum = 0;
      for (let at = 0; at < 2 * reach; at++) sum += line[at];
      for (let at = 0; at < WIDTH; at++) {
        sum += line[at + 2 * reach];
        result[from + at * step] = sum / (2 * reach + 1);
        sum -= line[at];
      }
    }
  });
  return result;
}

/** The variance of the blur along one axis. */
export const varianceOf = (reach) => reach * (reach + 1);

/** A smooth field that is at least as high as needed everywhere, and fades around its peaks. */
export function smoothOver(needs, spread) {
  const steepness = 2 / 3 / spread ** 2;
  const field = below(
    needs.map((need) => (need > 0 ? -need : Number.POSITIVE_INFINITY)),
    steepness,
  );
  // A blur keeps a parabola's shape, but raises it by a constant.
  const lift = 2 * steepness * varianceOf(spread);
  return blur(field, spread).map((value) => Math.max(0, lift - value));
}
