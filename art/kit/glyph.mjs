/**
 * Icons as filled outlines on a 24 × 24 grid, for the icon font and for single-colour SVG files. Contours run
 * clockwise and holes counterclockwise, so that overlapping parts merge into one shape.
 */

const round = (value) => Number(value.toFixed(3));

/** An arc as cubic curves, angles in radians, clockwise when `to` is larger. */
function arcCurves(cx, cy, radius, from, to) {
  const parts = Math.ceil(Math.abs(to - from) / (Math.PI / 2) - 1e-9);
  const step = (to - from) / parts;
  const reach = (4 / 3) * Math.tan(step / 4) * radius;
  return Array.from({ length: parts }, (_, index) => {
    const a = from + index * step;
    const b = a + step;
    const [startX, startY] = [cx + radius * Math.cos(a), cy + radius * Math.sin(a)];
    const [endX, endY] = [cx + radius * Math.cos(b), cy + radius * Math.sin(b)];
    return [
      startX - reach * Math.sin(a),
      startY + reach * Math.cos(a),
      endX + reach * Math.sin(b),
      endY - reach * Math.cos(b),
      endX,
      endY,
    ];
  });
}

const startOf = (cx, cy, radius, angle) => [cx + radius * Math.cos(angle), cy + radius * Math.sin(angle)];

/** A contour is its first point and the lines [x, y] and curves [x1, y1, x2, y2, x, y] that follow. */
export const disc = (cx, cy, radius) => [
  startOf(cx, cy, radius, 0),
  ...arcCurves(cx, cy, radius, 0, 2 * Math.PI),
];

export const discHole = (cx, cy, radius) => [
  startOf(cx, cy, radius, 0),
  ...arcCurves(cx, cy, radius, 0, -2 * Math.PI),
];

/** A line with round ends. */
export function bar(x1, y1, x2, y2, width) {
  const radius = width / 2;
  const angle = Math.atan2(y2 - y1, x2 - x1);
  const quarter = Math.PI / 2;
  return [
    startOf(x2, y2, radius, angle - quarter),
    ...arcCurves(x2, y2, radius, angle - quarter, angle + quarter),
    startOf(x1, y1, radius, angle + quarter),
    ...arcCurves(x1, y1, radius, angle + quarter, angle + 3 * quarter),
  ];
}

/** A line through several points, with round joints. */
export const bars = (points, width) =>
  points.slice(1).map(([x, y], index) => bar(points[index][0], points[index][1], x, y, width));

/** Part of a ring with round ends; angles in degrees, clockwise from the right. */
export function bow(cx, cy, radius, from, to, width) {
  const [a, b] = [(from * Math.PI) / 180, (to * Math.PI) / 180];
  const half = width / 2;
  return [
    [
      startOf(cx, cy, radius + half, a),
      ...arcCurves(cx, cy, radius + half, a, b),
      startOf(cx, cy, radius - half, b),
      ...arcCurves(cx, cy, radius - half, b, a),
    ],
    disc(...startOf(cx, cy, radius, a), half),
    disc(...startOf(cx, cy, radius, b), half),
  ];
}

const turnsClockwise = (points) =>
  points.reduce((area, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length];
    return area + x * nextY - nextX * y;
  }, 0) > 0;

/** A shape with corners of the given roundness. */
export function slab(points, roundness) {
  const clockwise = turnsClockwise(points) ? points : [...points].reverse();
  return [clockwise, ...bars([...clockwise, clockwise[0]], roundness * 2)];
}

export const hole = (points) => (turnsClockwise(points) ? [...points].reverse() : points);

export function plate(x, y, width, height, radius) {
  const [right, bottom, quarter] = [x + width, y + height, Math.PI / 2];
  return [
    [x + radius, y],
    [right - radius, y],
    ...arcCurves(right - radius, y + radius, radius, -quarter, 0),
    [right, bottom - radius],
    ...arcCurves(right - radius, bottom - radius, radius, 0, quarter),
    [x + radius, bottom],
    ...arcCurves(x + radius, bottom - radius, radius, quarter, 2 * quarter),
    [x, y + radius],
    ...arcCurves(x + radius, y + radius, radius, 2 * quarter, 3 * quarter),
  ];
}

export function toPathData(contours) {
  return contours
    .map(([start, ...steps]) => {
      const rest = steps.map((step) => (step.length === 2 ? "L" : "C") + step.map(round).join(" ")).join("");
      return `M${start.map(round).join(" ")}${rest}Z`;
    })
    .join("");
}
