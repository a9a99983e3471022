/*
 * Draws small ornaments as strings of SVG markup. Each picture is a sum of shapes painted in
 * order, so later ones cover earlier ones, and swapping terms changes the picture. Gradients come
 * from `d`, and its results serve directly as fills and strokes. The star's corner path is also
 * used for the relief on coins.
 */
import { mix, tone } from "./colors.mjs";
import { box, circle, ellipse, group, path, round, roundLine } from "./drawing.mjs";

const GOLD = "#ffb81f";

/** Corners of a star around the origin, with one tip pointing up. */
function starPath(radius, points = 5, waist = 0.5) {
  // Even indexes are tips, odd ones the notches between them. With five points, each step is 36
  // degrees, starting at -90, which is up because y grows downwards.
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const reach = index % 2 ? radius * waist : radius;
    const angle = (index * Math.PI) / points - Math.PI / 2;
    return `${round(reach * Math.cos(angle))} ${round(reach * Math.sin(angle))}`;
  });
  return `M${corners.join("L")}Z`;
}

/** A plump star: its corners are as round as those of our tiles. */
export function star(d, x, y, radius, color = GOLD) {
  // The stroke rounds the corners and adds half its width all round, so the path is drawn smaller.
  // For a radius of 100, the stroke is 34 wide and the tips are at 83, which makes 83 + 17 = 100.
  // The darker layer's wider stroke sticks out by about 5 more.
  const fat = radius * 0.34;
  const shape = starPath(radius - fat / 2, 5, 0.55);
  const looks = { "stroke-linejoin": "round", transform: `translate(${round(x)} ${round(y)})` };
  const light = d.linear([
    [0, tone(color, 0.17)],
    [1, tone(color, 0.06)],
  ]);
  return (
    path(shape, {
      ...looks,
      fill: tone(color, -0.28),
      stroke: tone(color, -0.28),
      "stroke-width": fat * 1.3,
    }) +
    path(shape, { ...looks, fill: light, stroke: light, "stroke-width": fat }) +
    path(starPath((radius - fat / 2) * 0.94, 5, 0.55), {
      ...looks,
      fill: color,
      stroke: color,
      "stroke-width": fat * 0.6,
      transform: `translate(${round(x)} ${round(y + radius * 0.07)})`,
    }) +
    ellipse(x - radius * 0.24, y - radius * 0.3, radius * 0.2, radius * 0.12, {
      fill: "#ffffff",
      opacity: 0.85,
      transform: `rotate(-40 ${round(x - radius * 0.24)} ${round(y - radius * 0.3)})`,
    })
  );
}

/** A four-pointed sparkle. */
export function sparkle(x, y, radius, looks = { fill: "#ffffff" }) {
  const bend = radius * 0.16;
  return path(
    `M0 ${-radius}Q${bend} ${-bend} ${radius} 0Q${bend} ${bend} 0 ${radius}Q${-bend} ${bend} ${-radius} 0Q${-bend} ${-bend} 0 ${-radius}Z`,
    { ...looks, transform: `translate(${round(x)} ${round(y)})` },
  );
}

/** A gold coin. With `plain`, its middle is darker and almost empty, with room for a number. */
export function coin(d, x, y, radius, { plain = false } = {}) {
  const edge = radius * 0.2;
  // The bright disc's radius shrinks by half of this, and it moves up by as much. So the tops of
  // both discs meet, and the dark one shows below: by 10 for a radius of 100.
  const lip = radius * 0.1;
  const middle = radius - edge;
  // Used twice, with the larger `drop` first, so that a sliver of the first star shows below the
  // second. Dark under light looks raised, light under dark pressed in.
  const relief = (color, drop) =>
    path(starPath(middle * 0.62, 5, 0.52), {
      transform: `translate(${round(x)} ${round(y + radius * drop)})`,
      fill: color,
      stroke: color,
      "stroke-width": radius * 0.14,
      "stroke-linejoin": "round",
    });
  const ground = plain ? ["#c43a08", "#cf440a"] : ["#ffab1a", "#ffd541"];
  return (
    circle(x, y, radius, { fill: "#9c4a06" }) +
    circle(x, y - lip / 2, radius - lip / 2, {
      fill: d.linear([
        [0, "#fff3a6"],
        [0.35, "#ffd23c"],
        [1, "#f79a12"],
      ]),
    }) +
    circle(x, y, middle, { fill: plain ? "#8f2502" : "#d97a0a" }) +
    circle(x, y + radius * 0.05, middle - radius * 0.03, {
      fill: d.linear([
        [0, ground[0]],
        [1, ground[1]],
      ]),
    }) +
    (plain
      ? relief("#e9692c", 0.1) + relief("#ab2f05", 0.05)
      : relief("#d97a0a", 0.1) + relief("#fff6bf", 0.03)) +
    path(arc(x, y, radius * 0.88, 200, 262), roundLine("#ffffff", radius * 0.1, { opacity: 0.9 }))
  );
}

/** Part of a circle; angles in degrees, clockwise from the right. */
export function arc(x, y, radius, from, to) {
  const point = (angle) => {
    const turn = (angle * Math.PI) / 180;
    return `${round(x + radius * Math.cos(turn))} ${round(y + radius * Math.sin(turn))}`;
  };
  // Above half a turn, SVG needs the large-arc flag, or it takes the shorter way. The ends must
  // differ, since an arc between equal points isn't drawn.
  return `M${point(from)}A${round(radius)} ${round(radius)} 0 ${to - from > 180 ? 1 : 0} 1 ${point(to)}`;
}

/** A soft glow without an edge. */
export function glow(d, x, y, radius, color, strength = 1) {
  const steps = [0, 0.15, 0.3, 0.45, 0.6, 0.75, 0.9, 1];
  // The cosine is flat at both ends, so neither the centre nor the rim shows a ring. At 0.45,
  // about 0.49 of `strength` is left.
  const stops = steps.map((at) => [at, color, round(strength * (0.5 + 0.5 * Math.cos(Math.PI * at)) ** 1.3)]);
  return circle(x, y, radius, { fill: d.radial(stops) });
}

/** A padlock: its body is one of our tiles, and its shackle is steel. */
export function padlock(d, x, y, width, color = GOLD) {
  const body = width * 0.84;
  const left = x - body / 2;
  const top = y - width * 0.06;
  const bend = width * 0.25;
  // Both legs end 3 units below the body's top edge, where the body, painted later, hides them.
  const shackle = `M${round(x - bend)} ${round(top + 3)}V${round(y - width * 0.2)}a${round(bend)} ${round(bend)} 0 0 1 ${round(2 * bend)} 0V${round(top + 3)}`;
  const ink = "#4a2a08";
  return (
    path(shackle, { fill: "none", stroke: "#3f3363", "stroke-width": width * 0.24 }) +
    path(shackle, { fill: "none", stroke: "#cfc6ee", "stroke-width": width * 0.13 }) +
    box(left, top, body, width * 0.6, width * 0.15, { fill: ink }) +
    box(left + width * 0.045, top + width * 0.045, body - width * 0.09, width * 0.48, width * 0.11, {
      fill: d.linear([
        [0, tone(color, 0.1)],
        [0.4, color],
        [1, mix(color, "#ff7a00", 0.45)],
      ]),
    }) +
    circle(x, y + width * 0.16, width * 0.085, { fill: ink }) +
    box(x - width * 0.04, y + width * 0.17, width * 0.08, width * 0.18, width * 0.04, { fill: ink })
  );
}

/**
 * The scale applies before the move, so content grows around its own origin, and `x` and `y`
 * aren't scaled.
 */
export function shifted(content, x, y, scale = 1) {
  return group(content, {
    transform: `translate(${round(x)} ${round(y)})${scale === 1 ? "" : ` scale(${round(scale)})`}`,
  });
}
