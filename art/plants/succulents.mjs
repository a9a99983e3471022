/*
 * Draws a leaf rosette and several cacti as SVG markup. Each exported function takes the look of
 * the plant, including what blooms on it, and returns a function of `d` and `stage` that draws one
 * of four growth stages. Sizes come from tables indexed by stage, and the cacti add their blossoms
 * or fruits in the last one. Coordinates of blossoms are matched by hand to the full-grown body,
 * so a change of its shape has to be carried over to them.
 */
import { tone } from "../kit/colors.mjs";
import { ellipse, path } from "../kit/drawing.mjs";
import { BLOOM, GREEN } from "./growth.mjs";
import { blade, bough, inked, leaf, turned } from "./parts.mjs";

/** Leaves in a rosette: [angle, length], and what grows from its middle. */
export const rosette =
  (top, { color = GREEN, blades = 11, length = 118, width = 26, spread = 150, kind = "pointed" } = {}) =>
  (d, stage) => {
    const grown = [0.3, 0.58, 0.86, 1][stage];
    const angles = Array.from({ length: blades }, (_, index) => {
      // Outer leaves first, so that the middle ones are on top.
      const side = index % 2 ? 1 : -1;
      // Leaves alternate between left and right and close in on the middle. With 11 blades over
      // 150 degrees they stand at -75, 75, -61.4, 61.4 and so on, until the last one at -6.8.
      return side * (spread / 2) * (1 - Math.floor(index / 2) / (blades / 2));
    });
    const leaves = angles
      .map((angle, index) => {
        // The outermost leaves have 78% of the length and upright ones nearly all of it: 92
        // against about 116 for a length of 118.
        const reach = length * grown * (0.78 + 0.22 * (1 - Math.abs(angle) / (spread / 2)));
        const shade = tone(color, (index / blades) * 0.07 - 0.04);
        return leaf(angle * 0.08, 2, angle - 90, reach, {
          color: shade,
          width: width * (0.5 + 0.5 * grown),
          kind,
        });
      })
      .join("");
    // `top` may be missing. Otherwise its `draw` runs from stage 2 on, either before the leaves or
    // after them, so it is painted once.
    return (
      (top?.behind && stage >= 2 ? top.draw(d, stage) : "") +
      leaves +
      (top && !top.behind && stage >= 2 ? top.draw(d, stage) : "")
    );
  };

/** Short thorns in pairs. */
const thorns = (points, color = "#fff3c9") =>
  path(
    points
      .map(([x, y]) => `M${x.toFixed(1)} ${y.toFixed(1)}l-4 -4M${x.toFixed(1)} ${y.toFixed(1)}l4 -4`)
      .join(""),
    {
      stroke: color,
      "stroke-width": 1.7,
      "stroke-linecap": "round",
    },
  );

/** An upright ribbed cactus, narrow or round. */
function ribbed(x, foot, width, height, color) {
  const [left, top] = [x - width / 2, foot - height];
  // The cap takes up at most half of the height. A body of 40 by 30 gets a radius of 15 and so a
  // flattened arc, while a tall one gets a half circle.
  const radius = Math.min(width / 2, height / 2);
  const shape = `M${left} ${foot}V${top + radius}A${width / 2} ${radius} 0 0 1 ${left + width} ${top + radius}V${foot}Z`;
  // Ribs end half a radius below the top, where the rounded cap is still wider than their distance
  // from the middle, so they don't stick out.
  const ribs = [-0.26, 0, 0.26]
    .map((share) => `M${x + share * width} ${foot}V${top + radius * 0.5}`)
    .join("");
  const points = [];
  // Rows of thorns start 10 above the foot and repeat every 20, stopping where the ribs end. The
  // full-grown `column` gets 7 rows, from y -6 to -126.
  for (let y = foot - 10; y > top + radius * 0.5; y -= 20)
    for (const share of [-0.26, 0, 0.26]) points.push([x + share * width, y]);
  return (
    path(shape, inked(color, 2.4)) +
    path(ribs, { stroke: tone(color, -0.1), "stroke-width": 2.4, "stroke-linecap": "round" }) +
    path(`M${left + width * 0.12} ${foot - 6}V${top + radius}`, {
      stroke: tone(color, 0.12),
      "stroke-width": 3.4,
      "stroke-linecap": "round",
    }) +
    thorns(points)
  );
}

/** A tall cactus with two arms. */
export const column =
  (blossom, color = "#3fa552") =>
  (d, stage) => {
    const height = [30, 84, 140, 156][stage];
    const width = [26, 36, 44, 46][stage];
    const arm = (side, y, length) => {
      const x = side * 46;
      return (
        bough(`M0 ${y}H${x}V${y - length}`, 21, color) +
        thorns([
          [x, y - length + 4],
          [x, y - length / 2],
        ])
      );
    };
    const arms = stage < 2 ? "" : arm(-1, -58, stage === 2 ? 24 : 38) + arm(1, -76, stage === 2 ? 18 : 36);
    // The side blossoms belong to the arm ends of the last stage, at y -96 and -112, and sit
    // slightly above them. Changing an arm's length means changing these too.
    const tops = [
      [0, -height, 0.72],
      [-46, -100, 0.5],
      [46, -116, 0.5],
    ];
    // The arms start at the middle of the trunk and are painted first, so the trunk hides the
    // joints. The added 4 makes up for the foot at y 4 and leaves the top at -height.
    return (
      arms +
      ribbed(0, 4, width, height + 4, color) +
      (stage < BLOOM ? "" : tops.map(([x, y, size]) => turned(blossom(d), x, y - 2, 0, size)).join(""))
    );
  };

/** A round cactus with golden thorns on its ribs, and blossoms on top. */
export const barrel = (blossom) => (d, stage) => {
  const color = "#3f9f4c";
  const [rx, ry] = [
    [17, 14],
    [38, 32],
    [58, 48],
    [70, 57],
  ][stage];
  // Keeps the lowest point of the body at y 5 in each stage, since middle plus `ry` is 5.
  const middle = 5 - ry;
  // Seen from the side, ribs are closer together towards the edges.
  const ribs = [0.97, 0.81, 0.56, 0.27];
  const body = ribs.map((share, index) =>
    ellipse(0, middle, rx * share, ry, { fill: tone(color, index % 2 ? 0.07 : -0.02) }),
  );
  // The shares lie about halfway between the edges of the ribs, such as 0.69 between 0.56 and
  // 0.81. Degrees count from the top of the body, so 100 and 119 are below its middle.
  const points = [-0.9, -0.69, -0.42, 0, 0.42, 0.69, 0.9].flatMap((share) =>
    [42, 62, 81, 100, 119].map((degrees) => {
      const turn = (degrees * Math.PI) / 180;
      return [share * rx * Math.sin(turn), middle - ry * Math.cos(turn)];
    }),
  );
  // Heights are relative to twice the middle, which is -104 in the last stage. The central blossom
  // therefore sits at y -98, 11 below the top of the body, and is painted over the others.
  const crown = [
    [-34, 9, 0.66],
    [34, 9, 0.66],
    [-18, 1, 0.78],
    [18, 1, 0.78],
    [0, 6, 0.9],
  ];
  return (
    ellipse(0, middle, rx, ry, inked(color, 5)) +
    body.join("") +
    (stage ? thorns(points, "#ffd84a") : "") +
    (stage < BLOOM
      ? ""
      : crown.map(([x, y, size]) => turned(blossom(d), x, y + 2 * middle, x * 0.5, size)).join(""))
  );
};

/** Flat pads that grow on each other. */
export const pads =
  (fruit, color = "#4fae57") =>
  (d, stage) => {
    // Each pad is [x, y, angle, length, width] with its full-grown position. A pad comes after the
    // one it grows on, so cutting the list for younger stages leaves none floating.
    const all = [
      [0, 2, -90, 70, 50],
      [-14, -58, -126, 60, 44],
      [16, -60, -52, 62, 44],
      [0, -64, -90, 58, 40],
      [-46, -104, -98, 48, 36],
      [52, -108, -80, 48, 36],
    ].slice(0, [1, 2, 4, 6][stage]);
    const scale = [0.5, 0.85, 0.95, 1][stage];
    const drawn = all.map(([x, y, angle, length, width]) => {
      const turn = (angle * Math.PI) / 180;
      // Thorns are placed by calculation and not turned with the pad, so they point upwards on
      // slanted pads as well. On the first pad they sit at y -19, -36.5 and -54.
      const points = [0.3, 0.55, 0.8].map((share) => [
        x + share * length * Math.cos(turn),
        y + share * length * Math.sin(turn),
      ]);
      return turned(path(blade(length, width), inked(color, 2.2)), x, y, angle) + thorns(points);
    });
    const fruits = [
      [-52, -152],
      [60, -156],
      [2, -122],
      [-36, -146],
      [42, -152],
    ];
    return turned(
      drawn.join("") + (stage < BLOOM ? "" : fruits.map(([x, y]) => turned(fruit(d), x, y, 0, 0.5)).join("")),
      0,
      0,
      0,
      scale,
    );
  };
