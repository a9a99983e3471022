import { box, Drawing, ellipse, group } from "../kit/drawing.mjs";
import { glow, sparkle } from "../kit/things.mjs";
import { brick } from "../kit/tile.mjs";
import { skins } from "./skins.mjs";

/** The emblem, centred on a point: three blocks in place, and a fourth that is falling. */
export function emblem(d, x, y, side) {
  const [red, , yellow, green, blue] = skins.colorful.colors;
  const at = (color, left, top, turn = 0) =>
    group(brick(d, color), {
      transform: `translate(${left} ${top}) rotate(${turn} 18.5 18.5)`,
    });
  const shadow = ellipse(37, 73, 34, 4, { fill: "#1d0650", opacity: 0.45, filter: d.blur(2) });
  const tiles =
    at(yellow, 0, 37) +
    at(green, 37, 37) +
    at(red, 0, 0) +
    glow(d, 60, 10, 34, "#bfe6ff", 0.75) +
    at(blue, 44, -9, 14);
  return group(shadow + tiles + sparkle(83, -9, 6.5) + sparkle(37, -9, 5), {
    transform: `translate(${x} ${y}) scale(${side / 84}) translate(-43 -30)`,
  });
}

const SIDE = 128;

function ground(d, radius) {
  return (
    box(0, 0, SIDE, SIDE, radius, {
      fill: d.linear([
        [0, "#8b4bf5"],
        [0.55, "#5a22bd"],
        [1, "#34107a"],
      ]),
    }) + glow(d, SIDE * 0.5, SIDE * 0.52, SIDE * 0.62, "#c48bff", 0.7)
  );
}

const icon = (name, pixels, { radius, share }) => ({
  file: `icons/${name}.png`,
  size: [SIDE, SIDE],
  density: pixels / SIDE,
  draw: (d) => ground(d, radius) + emblem(d, SIDE / 2, SIDE / 2, SIDE * share),
});

export const appIcons = [
  // For browser tabs.
  icon("icon-48", 48, { radius: 28, share: 0.86 }),
  icon("icon-192", 192, { radius: 28, share: 0.8 }),
  icon("icon-512", 512, { radius: 28, share: 0.8 }),
  // Phones crop these to their own shape: of the maskable icon, only the middle 80 % are always visible.
  icon("icon-maskable-512", 512, { radius: 0, share: 0.58 }),
  icon("apple-touch-icon", 180, { radius: 0, share: 0.8 }),
];

/** Android shows 72 of an icon's 108 pixels, in the phone's own shape, and may move the emblem over the background. */
const layerShare = 0.42;

const phoneIcons = {
  /** Without transparency or round corners, for iOS. */
  whole: (d) => ground(d, 0) + emblem(d, SIDE / 2, SIDE / 2, SIDE * 0.8),
  ground: (d) => ground(d, 0),
  emblem: (d) => emblem(d, SIDE / 2, SIDE / 2, SIDE * layerShare),
  /** In a single colour, which the phone replaces. */
  shape: () => shape(SIDE * layerShare),
  /** For notifications. */
  notification: () => shape(SIDE * 0.9),
};

/** The emblem's blocks with cut-out middles, so that all four are visible in a single colour. */
function shape(side) {
  const block = (x, y, turn = 0) =>
    group(box(3.5, 3.5, 30, 30, 7, { fill: "none", stroke: "#fff", "stroke-width": 7 }), {
      transform: `translate(${x} ${y}) rotate(${turn} 18.5 18.5)`,
    });
  return group(block(0, 0) + block(0, 38) + block(38, 38) + block(45, -10, 14), {
    transform: `translate(${SIDE / 2} ${SIDE / 2}) scale(${side / 84}) translate(-43 -33)`,
  });
}

/** An icon of the phone apps, as SVG. It is rendered when a phone project is created. */
export function phoneIcon(name, pixels) {
  const drawing = new Drawing(SIDE, SIDE);
  return drawing.toSvg(phoneIcons[name](drawing), pixels / SIDE);
}
