/*
 * Draws bushes, trees, a bonsai, a palm and bamboo as SVG markup for a growth stage from 0 to 3.
 * Stage tables give a factor or a size that the coordinates are multiplied by, so the plants grow
 * from the origin at the soil. `bush`, `tree` and `bonsai` go through `fromSprout`, while `palm`
 * and `bamboo` take `d` and `stage` directly and have entries for stage 0. Layers are joined from
 * back to front.
 */
import { tone } from "../kit/colors.mjs";
import { circle, ellipse, path } from "../kit/drawing.mjs";
import { bud } from "./blossoms.mjs";
import { BLOOM, fromSprout, GREEN } from "./growth.mjs";
import { ball, bough, inked, leaf, turned } from "./parts.mjs";

/**
 * Blossom positions as [x, y, scale], with the front one first: `bush` paints the list in reverse.
 */
const DOME = [
  [0, -98, 1],
  [-44, -80, 0.95],
  [44, -82, 0.95],
  [-22, -52, 1],
  [24, -50, 1],
  [-66, -44, 0.85],
  [66, -46, 0.85],
  [0, -134, 0.85],
];

/** A round bush covered with blossoms or fruits. */
export const bush = (blossom, color, { size = 1, places = DOME, foliage = {}, green = GREEN } = {}) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.56, 0.9, 1][stage];
    const leaves = [];
    // Rings of leaves as [radius, from, to, count], the largest first so that inner ones cover it.
    // Angles run clockwise with 270 pointing up, so the smallest ring leaves a gap of 20 degrees
    // at the bottom.
    for (const [radius, from, to, count] of [
      [84, 176, 364, 13],
      [64, 160, 380, 13],
      [42, 130, 410, 12],
      [18, 100, 440, 9],
    ]) {
      for (let index = 0; index < count; index++) {
        const angle = from + ((to - from) * index) / (count - 1);
        const turn = (angle * Math.PI) / 180;
        // The rings are ellipses around y -38, narrowed to 80%. The seventh leaf of the outer ring
        // has an angle of 270 and lands at (0, -122) when full-grown.
        const [x, y] = [radius * 0.8 * Math.cos(turn), -38 + radius * Math.sin(turn)];
        // The tone goes from -0.049 on the outer ring to 0.046 on the inner one. `foliage` is
        // spread last, so a colour in it replaces this shading.
        leaves.push(
          leaf(x * grown, y * grown, angle, 40 * grown, {
            color: tone(green, (50 - radius) / 700),
            ...foliage,
          }),
        );
      }
    }
    // A plain ellipse behind the leaves closes the gaps between them.
    const shade = ellipse(0, -50 * grown, 54 * grown, 50 * grown, { fill: tone(green, -0.03, 0) });
    const things = places.map(([x, y, scale]) => {
      if (stage === 1) return "";
      const content = stage === BLOOM ? blossom(d) : turned(bud(color), 0, 8, 0, 0.85);
      return turned(content, x * grown, y * grown, x * 0.12, size * scale);
    });
    return shade + leaves.join("") + things.toReversed().join("");
  }, green);

/**
 * Clusters as [x, y, radius], from back to front. Their position in the list also sets the tone,
 * from -0.03 for the first to 0.03 for the last.
 */
const CROWN = [
  [-44, -112, 36],
  [44, -114, 36],
  [0, -104, 38],
  [-26, -146, 34],
  [28, -148, 34],
  [0, -168, 28],
];

const FRUITS = [
  [-50, -104],
  [-18, -92],
  [18, -116],
  [50, -108],
  [-30, -142],
  [30, -152],
  [0, -176],
];

/** A small tree with a crown of leaf clusters. */
export const tree = (
  thing,
  { crown = GREEN, bark = "#8a5632", size = 1, places = FRUITS, bare = false } = {},
) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.56, 0.9, 1][stage];
    const scaled = (value) => (value * grown).toFixed(1);
    // The two branches start on the trunk at heights 62 and 50 and end inside the crown, which is
    // painted over them. Growth scales their thickness as well.
    const trunk =
      bough(
        `M0 4C${scaled(-10)} ${scaled(-40)} ${scaled(10)} ${scaled(-60)} 0 ${scaled(-112)}`,
        11 * grown,
        bark,
      ) +
      bough(`M0 ${scaled(-62)}Q${scaled(16)} ${scaled(-84)} ${scaled(40)} ${scaled(-104)}`, 6 * grown, bark) +
      bough(
        `M0 ${scaled(-50)}Q${scaled(-18)} ${scaled(-76)} ${scaled(-42)} ${scaled(-100)}`,
        6 * grown,
        bark,
      );
    // With `bare`, the crown keeps the usual green until the last stage and takes its own colour
    // there.
    const color = bare && stage < BLOOM ? GREEN : crown;
    const clouds = CROWN.map(([x, y, radius], index) =>
      cloud(x * grown, y * grown, radius * grown, tone(color, index * 0.012 - 0.03)),
    ).join("");
    const things =
      stage < 2
        ? ""
        : places
            .map(([x, y]) =>
              turned(thing(d, stage), x * grown, y * grown, 0, size * (stage === BLOOM ? 1 : 0.6)),
            )
            .join("");
    return trunk + clouds + things;
  });

/** A cluster of leaves, lit from above. */
function cloud(x, y, radius, color) {
  // Seven circles at equal angles around the centre, moved a little closer together vertically.
  const puffs = [0, 1, 2, 3, 4, 5, 6].map((index) => {
    const angle = (index * 2 * Math.PI) / 7 - 0.4;
    return [x + radius * 0.55 * Math.cos(angle), y + radius * 0.5 * Math.sin(angle)];
  });
  // The outlined circles come first, then the same circles without a line. The second pass hides
  // the outlines inside the cluster and leaves its outer edge, so the two passes can't be merged.
  return (
    puffs.map(([cx, cy]) => circle(cx, cy, radius * 0.52, inked(color, 2.6))).join("") +
    puffs.map(([cx, cy]) => circle(cx, cy, radius * 0.52, { fill: color })).join("") +
    circle(x, y, radius * 0.6, { fill: color }) +
    ellipse(x - radius * 0.25, y - radius * 0.45, radius * 0.42, radius * 0.24, { fill: tone(color, 0.07) })
  );
}

const mapleLeaf =
  "M0 9L1 4L7 5L5.5 1.5L10 -1.5L6 -3L6.5 -7L3 -5L0 -11L-3 -5L-6.5 -7L-6 -3L-10 -1.5L-5.5 1.5L-7 5L-1 4Z";

/** A bonsai: flat layers of leaves on a bent trunk, which turn red in the last stage. */
export const bonsai = (red) =>
  fromSprout((_, stage) => {
    const color = stage < BLOOM ? GREEN : red;
    const plate = (x, y, width) => {
      const leaves = [
        [1, 12],
        [0.52, 7],
        [0.05, 1],
      ].flatMap(([reach, count]) =>
        Array.from({ length: count }, (_, index) => {
          // Adding `reach` shifts a ring by part of a step, about 27 degrees for the ring of
          // seven, so its leaves don't line up with the outer twelve.
          const turn = ((index + reach) * 2 * Math.PI) / count;
          const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
          const shade = tone(color, 0.03 - 0.07 * sin);
          // The leaf path points up, so 90 degrees are added to make its tip face outwards: at the
          // top of the plate, where `turn` is -90 degrees, it stays unturned.
          return turned(
            path(mapleLeaf, inked(shade, 1.3)),
            reach * width * cos,
            reach * width * 0.42 * sin,
            (turn * 180) / Math.PI + 90,
            1.5,
          );
        }),
      );
      return turned(ellipse(0, 0, width, width * 0.45, { fill: tone(color, -0.1) }) + leaves.join(""), x, y);
    };
    const bark = "#7a4a34";
    // The plates sit a few units above the ends of the three boughs, such as (54, -90) over (52,
    // -84), and have to move along with them.
    return turned(
      bough("M-8 4C-34 -34 34 -52 8 -92Q-2 -112 4 -140", 13, bark) +
        bough("M4 -58Q34 -66 52 -84", 7, bark) +
        bough("M6 -84Q-22 -88 -44 -104", 7, bark) +
        plate(54, -90, 34) +
        plate(-46, -112, 38) +
        plate(6, -148, 42),
      0,
      0,
      0,
      [0, 0.5, 0.85, 1][stage],
    );
  });

export const palm = (d, stage) => {
  const height = [18, 62, 112, 130][stage];
  // Left and right alternate, from flat fronds to steep ones. The first four are the low ones,
  // which are drawn at 92% of the reach.
  const fronds = [-176, -4, -156, -24, -132, -48, -108, -72];
  const reach = [30, 50, 72, 84][stage];
  // The youngest palm has no trunk, just fronds at a height of 18. Later trunks are 10, 12 and 14
  // thick.
  const trunk = stage
    ? bough(`M0 4C-8 ${-height * 0.4} 10 ${-height * 0.7} 2 ${-height}`, 8 + stage * 2, "#a87242")
    : "";
  const nuts =
    stage === 3
      ? [
          [-10, 10],
          [10, 11],
          [0, 16],
        ]
          .map(([x, y]) => ball(d, x + 2, y - height, 9, "#8a4f26"))
          .join("")
      : "";
  return (
    trunk +
    fronds
      .map((angle, index) =>
        leaf(2, -height, angle, reach * (index < 4 ? 0.92 : 1), {
          width: reach * 0.24,
          color: tone("#3fae4a", index * 0.008 - 0.02),
        }),
      )
      .join("") +
    nuts
  );
};

export const bamboo = (_, stage) => {
  // Each stage adds a cane. The first is the tallest and is painted last, in front.
  const canes = [
    [0, 196],
    [-24, 160],
    [24, 172],
    [-44, 120],
  ].slice(0, [1, 2, 3, 4][stage]);
  const grown = [0.24, 0.55, 0.85, 1][stage];
  return canes
    .toReversed()
    .map(([x, height]) => {
      let markup = "";
      const top = height * grown;
      // Segments repeat every 30 and are 27 high, which leaves a narrow joint between y -27 and
      // -28. Stopping 8 below the top avoids a tiny last piece: a top of 47 gives two segments,
      // the second cut off at 47.
      for (let y = 0; y < top - 8; y += 30)
        markup += path(
          `M${x - 6} ${2 - y}Q${x} ${-1 - y} ${x + 6} ${2 - y}V${-Math.min(y + 27, top)}H${x - 6}Z`,
          inked("#8cc43f", 2),
        );
      // Two leaves grow from each of three heights, and the middle pair points left. They shrink
      // with `grown` but not with the height of their cane.
      const leaves = [0.55, 0.75, 0.98].map(
        (share, index) =>
          leaf(x, -top * share, index % 2 ? 200 : -22, 36 * grown, { width: 11, color: "#4fae3c" }) +
          leaf(x, -top * share, index % 2 ? 230 : -55, 32 * grown, { width: 10, color: "#5cbd45" }),
      );
      return markup + leaves.join("");
    })
    .join("");
};
