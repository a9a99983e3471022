import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, group, path } from "../kit/drawing.mjs";

/** The parts of plants. The soil is at 0, 0, and up is negative. */

const near = (value) => Number(value.toFixed(1));

/** Outlines are a dark tone of the thing's own colour. */
export const inked = (color, width = 1.8) => ({
  fill: color,
  stroke: tone(color, -0.24),
  "stroke-width": width,
  "stroke-linejoin": "round",
});

export const turned = (content, x, y, angle = 0, scale = 1) =>
  group(content, {
    transform: `translate(${near(x)} ${near(y)})${angle ? ` rotate(${near(angle)})` : ""}${scale === 1 ? "" : ` scale(${Number(scale.toFixed(3))})`}`,
  });

/** A petal or a leaf that points to the right: round, pointed, or notched at its end. */
export function blade(length, width, kind = "round") {
  const w = width / 1.5;
  const [l, a, b] = [length, length * 0.3, length * (kind === "pointed" ? 0.62 : 0.96)].map(near);
  const [up, down] = [near(-w), near(w)];
  if (kind === "notched") {
    const dent = near(length * 0.86);
    return `M0 0C${a} ${up} ${l} ${near(-w * 1.3)} ${l} ${near(-w * 0.35)}Q${l} ${near(-w * 0.1)} ${dent} 0Q${l} ${near(w * 0.1)} ${l} ${near(w * 0.35)}C${l} ${near(w * 1.3)} ${a} ${down} 0 0Z`;
  }
  return `M0 0C${a} ${up} ${b} ${up} ${l} 0C${b} ${down} ${a} ${down} 0 0Z`;
}

/** A leaf with a light and a shaded half. Angles are in degrees, clockwise from the right. */
export function leaf(
  x,
  y,
  angle,
  length,
  { color = "#3fae3a", width = length * 0.46, kind = "pointed" } = {},
) {
  const shape = blade(length, width, kind);
  const half = `M0 0C${near(length * 0.3)} ${near(width / 1.5)} ${near(length * 0.62)} ${near(width / 1.5)} ${near(length)} 0Z`;
  return turned(
    path(shape, inked(color)) +
      path(half, { fill: tone(color, -0.07) }) +
      path(`M${near(length * 0.1)} 0H${near(length * 0.78)}`, {
        stroke: tone(color, 0.12),
        "stroke-width": 1.3,
        "stroke-linecap": "round",
      }),
    x,
    y,
    angle,
  );
}

/** A stem from the soil to a point, where it is vertical. */
export function stem(x, y, { from = 0, width = 5, color = "#3a9a36" } = {}) {
  const d = `M${near(from)} 3C${near(from)} ${near(y * 0.4)} ${near(x)} ${near(y * 0.5)} ${near(x)} ${near(y)}`;
  const line = { fill: "none", "stroke-linecap": "round" };
  return (
    path(d, { ...line, stroke: tone(color, -0.22), "stroke-width": width + 3 }) +
    path(d, { ...line, stroke: color, "stroke-width": width }) +
    path(d, {
      ...line,
      stroke: tone(color, 0.12),
      "stroke-width": width * 0.3,
      transform: `translate(${-width * 0.2} 0)`,
    })
  );
}

/** A point on that stem, from 0 at the bottom to 1 at the tip. */
export function along(x, y, share, from = 0) {
  const rest = 1 - share;
  const mixed = (a, b, c, e) =>
    rest ** 3 * a + 3 * rest ** 2 * share * b + 3 * rest * share ** 2 * c + share ** 3 * e;
  return [mixed(from, from, x, x), mixed(3, y * 0.4, y * 0.5, y)];
}

export const sprout = (color) =>
  stem(0, -22, { width: 4, color }) +
  leaf(0, -21, -28, 26, { color, width: 17, kind: "round" }) +
  leaf(0, -21, 208, 26, { color, width: 17, kind: "round" });

/** A pot that fits the plant: its band repeats the blossoms' colour. */
export function pot(d, color, band) {
  const body = "M-50 4L-39 58Q-38 64 -31 64H31Q38 64 39 58L50 4Z";
  const face = (base) =>
    d.linear(
      [
        [0, tone(base, 0.1)],
        [0.45, base],
        [1, tone(base, -0.1)],
      ],
      [0, 0, 1, 0],
    );
  return (
    ellipse(0, 64, 52, 6, { fill: "#1b0b3a", opacity: 0.22 }) +
    path(body, { ...inked(color, 2.4), fill: face(color) }) +
    path("M-44 33L-41.4 46H41.4L44 33Z", { fill: face(band) }) +
    [-28, -9, 10, 29].map((x) => circle(x, 39.5, 3.4, { fill: color })).join("") +
    box(-57, -7, 114, 17, 8, { ...inked(color, 2.4), fill: face(color) }) +
    path("M-47 -1.5H-18", { stroke: "#ffffff", "stroke-width": 3.4, "stroke-linecap": "round", opacity: 0.6 })
  );
}

export const soil = () =>
  ellipse(0, -4, 46, 8, { fill: "#4b2a1c" }) +
  ellipse(0, -6, 40, 6, { fill: "#6f4229" }) +
  [-24, -8, 13, 27].map((x, index) => circle(x, -6 + (index % 2) * 2.5, 1.8, { fill: "#9a6743" })).join("");

/** A shiny sphere, such as a fruit, a berry or a bead. */
export function ball(d, x, y, radius, color) {
  return (
    circle(x, y, radius, {
      ...inked(color, Math.min(1.8, radius * 0.25)),
      fill: d.radial(
        [
          [0, tone(color, 0.1)],
          [0.55, color],
          [1, tone(color, -0.1)],
        ],
        [0.4, 0.32, 0.75],
      ),
    }) +
    ellipse(x - radius * 0.35, y - radius * 0.42, radius * 0.24, radius * 0.15, {
      fill: "#ffffff",
      opacity: 0.85,
    })
  );
}

/** A smooth line with a dark rim, for boughs and branches. */
export function bough(d, width, color) {
  const line = { fill: "none", "stroke-linecap": "round", "stroke-linejoin": "round" };
  return (
    path(d, { ...line, stroke: tone(color, -0.2), "stroke-width": width + 3 }) +
    path(d, { ...line, stroke: color, "stroke-width": width }) +
    path(d, {
      ...line,
      stroke: tone(color, 0.1),
      "stroke-width": width * 0.3,
      transform: `translate(${near(-width * 0.18)} 0)`,
    })
  );
}
