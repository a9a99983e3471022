/*
 * Turns one base colour into the markup of a whole tile. Each material stacks shapes from the back
 * to the front, usually a dark base, a lit body and white highlights, and takes its shades from
 * `tone`, so a new colour needs no other settings. Gradients, clips and blurs are registered in
 * `d` and the markup refers to them by id, so it must end up in the SVG of that same drawing. The
 * two stones share one facet routine and differ in their setting.
 */
import { mix, tone } from "./colors.mjs";
import { box, circle, ellipse, group, path, roundLine } from "./drawing.mjs";
import { TILE } from "./tile.mjs";

/** The materials of the other skins' tiles. All fill the same square as the candy brick. */

const MARGIN = 0.8;
/**
 * The margin is left free on both sides, so shapes of this size start at MARGIN, not at 0.
 */
const SIDE = TILE - 2 * MARGIN;
const MIDDLE = TILE / 2;

/** Dark glass with a light inside, which is brightest at the bottom and along the rim. */
export function neon(d, color) {
  // Position, size and radius of the glass, spread into two boxes so that its fill and its inner
  // edge always coincide.
  const face = [4, 3.8, TILE - 8, TILE - 8.4, 4.6];
  // A turn of 0 keeps the hue while the tone changes; a turn of 90 with a step of 0.2 shifts it by
  // up to 18 degrees towards yellow. The centre of the face's radial light is at 1.1, just below
  // the box, so the bottom edge is near the bright end and the top is past the last, darkest stop.
  return (
    box(MARGIN, MARGIN, SIDE, SIDE, 7, { fill: tone(color, -0.42, 0) }) +
    box(MARGIN + 0.4, MARGIN + 0.4, SIDE - 0.8, SIDE - 1.4, 6.6, {
      fill: d.linear([
        [0, tone(color, 0.2, 90)],
        [0.4, tone(color, 0.08, 60)],
        [1, tone(color, -0.08, 0)],
      ]),
    }) +
    box(...face, {
      fill: d.radial(
        [
          [0, tone(color, 0.12, 90)],
          [0.35, tone(color, 0.01, 0)],
          [0.75, tone(color, -0.13, 0)],
          [1, tone(color, -0.22, 0)],
        ],
        [0.5, 1.1, 1.05],
      ),
    }) +
    box(...face, {
      fill: "none",
      stroke: d.linear([
        [0, tone(color, -0.32, 0), 0.9],
        [0.6, color, 0.1],
        [1, tone(color, 0.2, 90), 0.9],
      ]),
      "stroke-width": 0.9,
    }) +
    path("M6.8 11V9.4a2.6 2.6 0 0 1 2.6 -2.6H15", roundLine("#ffffff", 1.5, { opacity: 0.75 }))
  );
}

/** A piece of jelly that is brightest at the bottom. `emblem` is embossed on it. */
export function jelly(d, color, emblem) {
  // The clip ends 2.4 above the lower edge of the dark base, which stays visible there as the
  // tile's thickness. It also cuts off the blurred lights where they spill over the sides.
  const clip = d.clip(box(MARGIN + 0.5, MARGIN + 0.3, SIDE - 1, SIDE - 2.7, 7.6, {}));
  const inside =
    box(MARGIN, MARGIN, SIDE, SIDE, 0, { fill: tone(color, -0.035) }) +
    ellipse(MIDDLE, TILE * 0.93, SIDE * 0.56, SIDE * 0.42, { fill: tone(color, 0.1), filter: d.blur(4.2) }) +
    box(MARGIN + 2, MARGIN - 2, SIDE - 4, 9, 5, { fill: tone(color, 0.13), filter: d.blur(2) });
  // `emblem` is path data drawn around 0,0, because it is moved to the middle of the tile. The
  // light copy lies 0.9 lower than the dark one and shows as a lit lower edge. Without an emblem,
  // both are left out.
  return (
    box(MARGIN, MARGIN, SIDE, SIDE, 8, { fill: tone(color, -0.24) }) +
    group(inside, { "clip-path": clip }) +
    (emblem
      ? path(emblem, {
          fill: tone(color, 0.1),
          transform: `translate(${MIDDLE} ${MIDDLE + 0.7})`,
          opacity: 0.8,
        }) + path(emblem, { fill: tone(color, -0.065), transform: `translate(${MIDDLE} ${MIDDLE - 0.2})` })
      : "") +
    box(MARGIN + 1.1, MARGIN + 0.9, SIDE - 2.2, SIDE - 3.9, 7, {
      fill: "none",
      stroke: d.linear([
        [0, "#ffffff", 0.85],
        [0.3, "#ffffff", 0.15],
        [0.75, "#ffffff", 0],
        [1, "#ffffff", 0.3],
      ]),
      "stroke-width": 1,
    }) +
    path("M4.4 10.4a6 6 0 0 1 6 -6H15", roundLine("#ffffff", 1.9, { opacity: 0.92 })) +
    circle(19.2, 4.4, 0.95, { fill: "#ffffff", opacity: 0.92 })
  );
}

/** A block of wood with its growth rings. */
export function timber(d, color) {
  // The same box as the wooden face below. The grain lines start at x = 2, outside the face at x =
  // 5, so they need this clip to end cleanly at its edge. Change the boxes together.
  const clip = d.clip(box(5, 4.7, TILE - 10, TILE - 10.6, 3.6, {}));
  const grain = ["M2 10.5Q14 7.5 35 11", "M2 16.5Q11 14.5 18 17.5T35 16.5", "M2 23Q13 25.5 21 22.5T35 23.5"]
    .map((line) => path(line, roundLine(tone(color, -0.07), 1.3)))
    .join("");
  // The outer block gets darker towards the bottom and the face gets lighter, so the face looks
  // sunk into the block.
  return (
    box(MARGIN, MARGIN, SIDE, SIDE, 6, { fill: tone(color, -0.4) }) +
    box(MARGIN + 0.6, MARGIN + 0.4, SIDE - 1.2, SIDE - 2.6, 5.4, {
      fill: d.linear([
        [0, tone(color, 0.12)],
        [0.25, tone(color, 0.02)],
        [0.75, tone(color, -0.12)],
        [1, tone(color, -0.22)],
      ]),
    }) +
    box(5, 4.7, TILE - 10, TILE - 10.6, 3.6, {
      fill: d.linear([
        [0, tone(color, 0.01)],
        [1, tone(color, 0.09)],
      ]),
    }) +
    group(grain, { "clip-path": clip }) +
    box(5, 4.7, TILE - 10, TILE - 10.6, 3.6, {
      fill: "none",
      stroke: d.linear([
        [0, tone(color, -0.2), 0.9],
        [0.5, tone(color, -0.1), 0.2],
        [1, tone(color, 0.12), 0.9],
      ]),
      "stroke-width": 0.9,
    }) +
    box(MARGIN + 1.1, MARGIN + 0.9, SIDE - 2.2, SIDE - 3.6, 4.9, {
      fill: "none",
      stroke: d.linear([
        [0, "#fff3d6", 0.7],
        [0.3, "#fff3d6", 0.1],
        [0.5, "#fff3d6", 0],
      ]),
      "stroke-width": 0.9,
    })
  );
}

/**
 * An octagon as eight points, clockwise from the left end of the top edge. With an inset of 0.8
 * and a cut of 7, the first point is 7.8, 0.8. `facets` pairs points by their index, so the order
 * matters.
 */
const corners = (inset, cut) => {
  const a = inset;
  const b = TILE - inset;
  return [
    [a + cut, a],
    [b - cut, a],
    [b, a + cut],
    [b, b - cut],
    [b - cut, b],
    [a + cut, b],
    [a, b - cut],
    [a, a + cut],
  ];
};
/**
 * Points become absolute path data: [1, 2] and [3, 4] give M1 2L3 4Z.
 */
const polygon = (points) => `M${points.map((point) => point.join(" ")).join("L")}Z`;

/** The facets of a cut stone, each lit by its direction, and the bright table in the middle. */
function facets(d, color, inset, cut, table) {
  const outer = corners(inset, cut);
  // The table's corners are cut less than the outline's: a cut of 6.6 becomes about 4.1.
  const inner = corners(inset + table, cut * 0.62);
  // Tone steps in the order of the sides: top, top right, right, and so on to top left. The top is
  // lightest at 0.17 and the bottom darkest at -0.2, as if light came from above and slightly from
  // the left.
  const light = [0.17, 0.02, -0.09, -0.15, -0.2, -0.1, 0.03, 0.12];
  // Each facet joins an outer side to the matching inner one, and the remainder closes the ring
  // from point 7 to point 0. The thin stroke in the facet's own colour covers the seams that
  // antialiasing would leave between neighbours.
  const sides = outer.map((point, index) => {
    const next = (index + 1) % 8;
    return path(polygon([point, outer[next], inner[next], inner[index]]), {
      fill: tone(color, light[index]),
      stroke: tone(color, light[index]),
      "stroke-width": 0.25,
    });
  });
  // Near and far edges of the table, from which its two corner glints are measured. The stops at
  // 0.49 and 0.5 make a hard diagonal step across it, like a reflection.
  const a = inset + table;
  const b = TILE - a;
  return (
    sides.join("") +
    path(polygon(inner), {
      fill: d.linear(
        [
          [0, tone(color, 0.1)],
          [0.49, tone(color, 0.015)],
          [0.5, tone(color, -0.07)],
          [1, tone(color, 0.09)],
        ],
        [0, 0, 1, 1],
      ),
    }) +
    path(`M${a + 1.6} ${a + 6.5}L${a + 6.5} ${a + 1.6}H${a + 10}L${a + 1.6} ${a + 10}Z`, {
      fill: "#ffffff",
      opacity: 0.75,
    }) +
    path(`M${b - 1.8} ${b - 6}L${b - 6} ${b - 1.8}H${b - 7.8}L${b - 1.8} ${b - 7.8}Z`, {
      fill: "#ffffff",
      opacity: 0.35,
    })
  );
}

/** A step-cut stone that fills its cell. */
export function cutStone(d, color) {
  // The dark octagon lies 0.7 further out than the facets and also has a stroke, so a rim remains
  // around the stone.
  return (
    path(polygon(corners(MARGIN, 7)), {
      fill: tone(color, -0.34),
      stroke: tone(color, -0.34),
      "stroke-width": 0.8,
      "stroke-linejoin": "round",
    }) +
    facets(d, color, MARGIN + 0.7, 6.6, 6.2) +
    path(`M${MARGIN + 8} ${MARGIN + 1.3}H${TILE - MARGIN - 8}`, {
      stroke: "#ffffff",
      "stroke-width": 0.9,
      "stroke-linecap": "round",
      opacity: 0.8,
    })
  );
}

/** A stone set in a gold frame. */
export function setStone(d, color) {
  // The frame is gold whatever the tile's colour; only the stone follows `color`.
  const gold = "#f7b733";
  // The brown recess starts at x = 4 and the stone at 4.7, which leaves a dark seam between gold
  // and stone.
  return (
    box(MARGIN, MARGIN, SIDE, SIDE, 6, { fill: "#5b2c04" }) +
    box(MARGIN + 0.4, MARGIN + 0.4, SIDE - 0.8, SIDE - 1.4, 5.6, {
      fill: d.linear(
        [
          [0, "#fff4b8"],
          [0.3, "#ffd35a"],
          [0.6, gold],
          [1, "#b8690f"],
        ],
        [0.2, 0, 0.5, 1],
      ),
    }) +
    box(4, 3.8, TILE - 8, TILE - 8.2, 4.4, { fill: "#7a3f08" }) +
    group(facets(d, color, 4.7, 5, 5.4), {}) +
    box(MARGIN + 1, MARGIN + 1, SIDE - 2, SIDE - 2.6, 5, {
      fill: "none",
      stroke: d.linear([
        [0, "#ffffff", 0.85],
        [0.35, "#ffffff", 0.1],
        [0.6, "#ffffff", 0],
      ]),
      "stroke-width": 0.8,
    })
  );
}

/** A macaron, seen slightly from above: two matte shells with cream between them. */
export function macaron(d, color) {
  // Four fifths of the way to near white, so the cream keeps a hint of the shell's colour.
  const cream = mix(color, "#fffdf8", 0.8);
  // The order makes the layers: the lower shell is visible in the last 2.5 units, the cream in the
  // 2.5 above them, and the upper shell covers the rest. Its lit top ends 1.6 higher still, which
  // leaves a darker edge over the cream.
  return (
    box(MARGIN, MARGIN, SIDE, SIDE, 10, { fill: tone(color, -0.13) }) +
    box(MARGIN + 0.5, MARGIN + 0.5, SIDE - 1, SIDE - 3, 9.6, { fill: cream }) +
    box(MARGIN, MARGIN, SIDE, SIDE - 5, 9.8, { fill: tone(color, -0.12) }) +
    box(MARGIN + 0.7, MARGIN + 0.3, SIDE - 1.4, SIDE - 6.9, 9.4, {
      fill: d.radial(
        [
          [0, tone(color, 0.06)],
          [0.55, color],
          [1, tone(color, -0.035)],
        ],
        [0.42, 0.3, 0.85],
      ),
    }) +
    path("M5.3 11.8a7 7 0 0 1 7 -7H16.6", roundLine("#ffffff", 2.1, { opacity: 0.75 })) +
    circle(21, 4.9, 1.05, { fill: "#ffffff", opacity: 0.75 })
  );
}
