import { tone } from "../../kit/colors.mjs";
import { circle, ellipse, path } from "../../kit/drawing.mjs";

const joined = { "stroke-linejoin": "round", "stroke-linecap": "round" };
const outline = 3.2;

const sheen = (d, color) =>
  d.linear([
    [0, tone(color, 0.13)],
    [0.45, color],
    [1, tone(color, -0.11)],
  ]);

/** The style of the monthly pictures: toys that are rounded and glossy, with a dark rim in their own colour. */
export const toy = {
  /** A shape with this outline. */
  part: (d, shape, color) =>
    path(shape, {
      ...joined,
      fill: tone(color, -0.34),
      stroke: tone(color, -0.34),
      "stroke-width": outline,
    }) + path(shape, { ...joined, fill: sheen(d, color) }),
  ball: (d, x, y, radius, color) =>
    circle(x, y, radius + outline / 2, { fill: tone(color, -0.34) }) +
    circle(x, y, radius, { fill: sheen(d, color) }),
  egg: (d, x, y, rx, ry, color) =>
    ellipse(x, y, rx + outline / 2, ry + outline / 2, { fill: tone(color, -0.34) }) +
    ellipse(x, y, rx, ry, { fill: sheen(d, color) }),
  /** A thick line. */
  rod: (shape, color, width = 4) =>
    path(shape, { ...joined, fill: "none", stroke: tone(color, -0.34), "stroke-width": width + outline }) +
    path(shape, { ...joined, fill: "none", stroke: color, "stroke-width": width }),
  /** A detail without a rim. */
  mark: (shape, color, width = 0) =>
    path(shape, {
      ...joined,
      fill: width ? "none" : color,
      stroke: width ? color : undefined,
      "stroke-width": width || undefined,
    }),
  /** The reflected window on glossy things. */
  shine: (x, y, rx = 4, ry = 2.2, turn = -35) =>
    ellipse(x, y, rx, ry, { fill: "#ffffff", opacity: 0.8, transform: `rotate(${turn} ${x} ${y})` }),
  eyes: (x, y, apart, size = 2) =>
    [-1, 1]
      .map(
        (side) =>
          circle(x + side * apart, y, size, { fill: "#2a1440" }) +
          circle(x + side * apart - size * 0.3, y - size * 0.35, size * 0.35, { fill: "#ffffff" }),
      )
      .join(""),
};
