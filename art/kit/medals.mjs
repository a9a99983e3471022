/*
 * Draws awards and their decorations as SVG markup, with sizes derived from a radius, width or
 * height so that they scale as a whole. Metal parts share one gradient recipe and take their
 * shades from a palette object. Complex shapes are built around 0,0 and then moved into place,
 * while the medal and the ribbon use picture coordinates directly. Gradients and masks are stored
 * in `d`, so the markup belongs in that drawing's SVG.
 */
import { tone } from "./colors.mjs";
import { box, circle, group, path, round, roundLine } from "./drawing.mjs";
import { arc, glow, shifted, star } from "./things.mjs";

/**
 * Each metal runs from `light` at the top through `full` to `deep`; `dark` is for outlines and
 * edges.
 */
export const metals = {
  gold: { light: "#fff4ad", full: "#ffc933", deep: "#e88a12", dark: "#8a4406" },
  silver: { light: "#ffffff", full: "#cddcf2", deep: "#8ea6cc", dark: "#3c5580" },
  bronze: { light: "#ffe3c0", full: "#f0a060", deep: "#bf6428", dark: "#6b2c0c" },
};

/**
 * Equal gradients get the same id from the drawing, so calling this for every leaf or ball adds
 * just one definition per metal.
 */
const sheen = (d, { light, full, deep }) =>
  d.linear([
    [0, light],
    [0.45, full],
    [1, deep],
  ]);

/** Half a laurel wreath: leaves along an arc. The other half is its mirror image. */
function laurelBranch(d, radius, metal, leaves = 6) {
  const size = radius * 0.3;
  // The leaf starts at its stem in 0,0 and points right, so that rotation and scaling leave the
  // stem in place.
  const leaf = `M0 0C${size * 0.5} ${-size * 0.62} ${size * 1.3} ${-size * 0.5} ${size * 1.7} 0C${size * 1.3} ${size * 0.5} ${size * 0.5} ${size * 0.62} 0 0Z`;
  let markup = "";
  for (let index = 0; index < leaves; index++) {
    // Angles run clockwise from the right, as y points down. Six steps go from 100, just left of
    // the bottom, to 187.5, just above the left side.
    const angle = 100 + (index * 105) / leaves;
    const turn = (angle * Math.PI) / 180;
    const place = `translate(${round(radius * Math.cos(turn))} ${round(radius * Math.sin(turn))})`;
    // Two leaves grow from each point, on either side of the direction along the arc, which is the
    // angle plus 90. They shrink towards the tip, down to 0.75 for the sixth pair.
    for (const lean of [52, 118]) {
      markup += path(leaf, {
        fill: sheen(d, metal),
        stroke: metal.dark,
        "stroke-width": radius * 0.035,
        transform: `${place} rotate(${round(angle + lean)}) scale(${round(1 - index * 0.05)})`,
      });
    }
  }
  return markup;
}

export function laurel(d, x, y, radius, metal) {
  const branch = laurelBranch(d, radius, metal);
  // The mirroring is inside the move, so it flips around the wreath's own axis and not around the
  // picture's edge.
  return group(branch + group(branch, { transform: "scale(-1 1)" }), { transform: `translate(${x} ${y})` });
}

export function crown(d, x, y, width, metal) {
  const half = width / 2;
  const height = width * 0.6;
  // At a width of 100, the side points are at y = -27, the middle one at -51 and the base at about
  // 25, so the crown rises further above `y` than it reaches below.
  const shape = `M${-half} ${-height * 0.45}L${-half * 0.48} ${-height * 0.1}L0 ${-height * 0.85}L${half * 0.48} ${-height * 0.1}L${half} ${-height * 0.45}L${half * 0.78} ${height * 0.42}H${-half * 0.78}Z`;
  const line = width * 0.08;
  const ball = (ballX, ballY, size) =>
    circle(ballX, ballY, size + line * 0.55, { fill: metal.dark }) +
    circle(ballX, ballY, size, { fill: sheen(d, metal) });
  // Half of each stroke lies outside the shape. At a width of 100, the dark one reaches 8.8 out
  // and the metal one 2.8, which leaves an outline of 6.
  return group(
    path(shape, {
      fill: metal.dark,
      stroke: metal.dark,
      "stroke-width": line * 2.2,
      "stroke-linejoin": "round",
    }) +
      path(shape, {
        fill: sheen(d, metal),
        stroke: metal.full,
        "stroke-width": line * 0.7,
        "stroke-linejoin": "round",
      }) +
      box(-half * 0.78, height * 0.2, half * 1.56, height * 0.2, height * 0.1, { fill: metal.deep }) +
      ball(-half, -height * 0.5, width * 0.07) +
      ball(half, -height * 0.5, width * 0.07) +
      ball(0, -height * 0.92, width * 0.085) +
      circle(0, height * 0.3, width * 0.075, { fill: "#ff3f62" }) +
      circle(-half * 0.46, height * 0.3, width * 0.055, { fill: "#38b6ff" }) +
      circle(half * 0.46, height * 0.3, width * 0.055, { fill: "#38b6ff" }),
    { transform: `translate(${x} ${y})` },
  );
}

/** A round medal with a star. */
export function medal(d, x, y, radius, metal, jewel) {
  // At a radius of 100, the dark disc reaches 113 below the centre but only 97 above it, so it
  // disappears behind the metal at the top and shows as thickness at the bottom.
  return (
    circle(x, y + radius * 0.08, radius * 1.05, { fill: metal.dark }) +
    circle(x, y, radius, { fill: sheen(d, metal) }) +
    circle(x, y, radius * 0.8, { fill: metal.dark, opacity: 0.55 }) +
    circle(x, y + radius * 0.03, radius * 0.77, {
      fill: d.radial(
        [
          [0, tone(jewel, 0.14)],
          [0.6, jewel],
          [1, tone(jewel, -0.16)],
        ],
        [0.5, 0.85, 0.85],
      ),
    }) +
    star(d, x, y + radius * 0.04, radius * 0.56, metal.full) +
    path(arc(x, y, radius * 0.9, 198, 255), roundLine("#ffffff", radius * 0.09, { opacity: 0.9 }))
  );
}

/** A straight ribbon with folded tails, wide enough for a title. */
export function ribbon(d, { x, y, width, height, tail, color, trim }) {
  const left = x - width / 2;
  const right = x + width / 2;
  const top = y - height / 2;
  const drop = height * 0.26;
  // `side` is -1 for the left tail and 1 for the right, so one formula draws both. At a height of
  // 50, a right edge at 100 and a tail of 30, the tail runs from 79 to 130 with its notch at 113.
  // The part inside the edge is hidden by the band.
  const tailPath = (edge, side) => {
    const inner = edge - side * height * 0.42;
    const outer = edge + side * tail;
    return (
      `M${round(inner)} ${round(top + drop)}H${round(outer)}L${round(outer - side * height * 0.34)} ${round(top + drop + height / 2)}` +
      `L${round(outer)} ${round(top + drop + height)}H${round(inner)}Z`
    );
  };
  // A triangle from the band's lower edge down to the tail's lower edge, which makes the ribbon
  // look folded behind itself.
  const fold = (edge, side) =>
    path(
      `M${round(edge)} ${round(top + height)}H${round(edge - side * height * 0.42)}V${round(top + height + drop)}Z`,
      { fill: tone(color, -0.3), stroke: tone(color, -0.3), "stroke-width": 1, "stroke-linejoin": "round" },
    );
  const tails = [
    [left, -1],
    [right, 1],
  ]
    .map(([edge, side]) => {
      // The wide dark stroke is painted first, so 1.2 of it remains visible outside the trim.
      const shape = tailPath(edge, side);
      return (
        path(shape, {
          fill: tone(color, -0.3),
          stroke: tone(color, -0.3),
          "stroke-width": 4,
          "stroke-linejoin": "round",
        }) +
        path(shape, {
          fill: d.linear([
            [0, tone(color, -0.08)],
            [1, tone(color, -0.17)],
          ]),
          stroke: trim.deep,
          "stroke-width": 1.6,
          "stroke-linejoin": "round",
        })
      );
    })
    .join("");
  // Tails, then folds, then the band: in another order, the tails' inner ends would show on the
  // front.
  return (
    tails +
    fold(left, -1) +
    fold(right, 1) +
    box(left - 2, top - 1.5, width + 4, height + 5, 8, { fill: tone(color, -0.32) }) +
    box(left, top, width, height, 7, {
      fill: d.linear([
        [0, tone(color, 0.1)],
        [0.5, color],
        [1, tone(color, -0.08)],
      ]),
    }) +
    box(left, top, width, height, 7, { fill: "none", stroke: sheen(d, trim), "stroke-width": 3 }) +
    box(left + 4.5, top + 4.5, width - 9, height * 0.3, 4, {
      fill: d.linear([
        [0, "#ffffff", 0.34],
        [1, "#ffffff", 0.05],
      ]),
    })
  );
}

/** Rays of light behind something to celebrate, for its upper half. */
export function sunburst(d, x, y, radius, color, beams = 9) {
  const wedges = Array.from({ length: beams }, (_, index) => {
    // Each beam fills the middle half of its slot. Nine beams have slots of 20 degrees, so the
    // first spans 185 to 195 and the last 345 to 355, all above the centre.
    const from = ((index + 0.25) * Math.PI) / beams + Math.PI;
    const to = from + Math.PI / beams / 2;
    return `M0 0L${round(radius * Math.cos(from))} ${round(radius * Math.sin(from))}L${round(radius * Math.cos(to))} ${round(radius * Math.sin(to))}Z`;
  }).join("");
  // White keeps the rays and black hides them: they stay full up to 0.35 of the radius and fade
  // out at its end. The mask is centred on 0,0 like the wedges, and both are moved afterwards.
  const fade = d.mask(
    circle(0, 0, radius, {
      fill: d.radial([
        [0, "#ffffff"],
        [0.35, "#ffffff"],
        [1, "#000000"],
      ]),
    }),
  );
  return (
    shifted(path(wedges, { fill: color, opacity: 0.55, mask: fade }), x, y) +
    glow(d, x, y - radius * 0.3, radius * 0.7, color, 0.5)
  );
}
