import { tone } from "./colors.mjs";
import { box, path, roundLine } from "./drawing.mjs";

const RADIUS = 15.9;

/** A shallow tray for pieces: a bright rim, a shadow at the top, a floor. */
export function dish(d, { width, height, radius = RADIUS, rim, floor, shade }) {
  return (
    box(0, 0, width, height, radius, {
      fill: d.linear([
        [0, rim[0]],
        [1, rim[1]],
      ]),
    }) +
    box(1.4, 1.4, width - 2.8, height - 2.8, radius - 1.4, { fill: shade }) +
    box(1.4, 3.6, width - 2.8, height - 5, radius - 1.4, {
      fill: d.linear([
        [0, floor[0]],
        [1, floor[1]],
      ]),
    })
  );
}

/** A raised button with a lip in its own colour. */
export function button(d, { width, height, radius = 11, face, lip, shine = 0.8, depth = 3 }) {
  return (
    box(0, 0, width, height, radius, { fill: lip }) +
    box(0, 0, width, height - depth, radius, {
      fill: d.linear([
        [0, face[0]],
        [1, face[1]],
      ]),
    }) +
    box(0.7, 0.7, width - 1.4, height - depth - 1.4, radius - 0.7, {
      fill: "none",
      stroke: d.linear([
        [0, "#ffffff", shine],
        [0.35, "#ffffff", shine * 0.3],
        [1, "#ffffff", shine * 0.1],
      ]),
      "stroke-width": 1.4,
    })
  );
}

/** The strip along the bottom of the holder slot, with the same lower corners. */
export function footStrip(d, { width, height, face, radius = RADIUS }) {
  const shape = `M0 0H${width}V${height - radius}a${radius} ${radius} 0 0 1 ${-radius} ${radius}H${radius}a${radius} ${radius} 0 0 1 ${-radius} ${-radius}Z`;
  return (
    path(shape, {
      fill: d.linear([
        [0, face[0]],
        [1, face[1]],
      ]),
    }) + box(0, 0, width, 1, 0, { fill: tone(face[0], 0.09) })
  );
}

/** The back button: an arrow on a small button. */
export function backArrow(d, { side, face, lip, arrow, shine }) {
  const middle = (side - 3) / 2;
  const reach = side * 0.15;
  const x = side / 2 + reach * 0.5;
  return (
    button(d, { width: side, height: side, radius: side * 0.3, face, lip, shine }) +
    path(
      `M${x} ${middle - reach * 1.5}L${x - reach * 1.5} ${middle}L${x} ${middle + reach * 1.5}`,
      roundLine(arrow, side * 0.14, { "stroke-linejoin": "round" }),
    )
  );
}
