import { tone } from "./colors.mjs";
import { box, ellipse, group, path } from "./drawing.mjs";
import { glow, sparkle } from "./things.mjs";

/** Page backgrounds. They are stretched to the phone's shape, so nothing on them is exactly round. */

/** The same random numbers in every run, so that pictures only change with their code. */
function dice(seed) {
  let state = seed;
  return (from, to) => {
    state = (state * 16807) % 2147483647;
    return from + ((to - from) * state) / 2147483647;
  };
}

/** Vertical boards of dark wood with their grain. */
export function planks(d, width, height, color, { boards = 4, seed = 7 } = {}) {
  const roll = dice(seed);
  const step = width / boards;
  let markup = "";
  for (let index = 0; index < boards; index++) {
    const left = index * step;
    const plank = tone(color, roll(-0.018, 0.018));
    markup += box(left, 0, step, height, 0, {
      fill: d.linear([
        [0, tone(plank, 0.03)],
        [1, tone(plank, -0.04)],
      ]),
    });
    const lines = Math.round(step / 7);
    for (let line = 0; line < lines; line++) {
      const x = left + ((line + 0.5) * step) / lines + roll(-2, 2);
      const sway = roll(-5, 5);
      markup += path(
        `M${x} -5C${x + sway} ${height * 0.2} ${x - sway} ${height * 0.4} ${x} ${height * 0.55}S${x + sway} ${height * 0.85} ${x + sway / 2} ${height + 5}`,
        { fill: "none", stroke: tone(plank, -0.035), "stroke-width": roll(0.8, 2.4), opacity: 0.8 },
      );
    }
    markup +=
      box(left, 0, 1.6, height, 0, { fill: tone(color, -0.14) }) +
      box(left + 1.6, 0, 1, height, 0, { fill: tone(color, 0.08), opacity: 0.6 });
  }
  return markup;
}

/** Light from above: the top of the page is bright, and the bottom in shadow. */
export function lamplight(d, width, height, light, shade) {
  return (
    ellipse(width / 2, height * 0.1, width * 0.9, height * 0.45, {
      fill: d.radial([
        [0, light, 0.38],
        [0.5, light, 0.14],
        [1, light, 0],
      ]),
    }) +
    box(0, 0, width, height, 0, {
      fill: d.linear([
        [0, shade, 0.1],
        [0.4, shade, 0],
        [1, shade, 0.55],
      ]),
    })
  );
}

/** Rays that fan out from above the page. */
export function rays(width, height, color, opacity) {
  const from = `${width / 2} ${-height * 0.12}`;
  const markup = [-62, -38, -15, 9, 31, 55]
    .map((angle) => {
      const reach = height * 1.6;
      const edge = (turn) => {
        const radians = ((angle + turn) * Math.PI) / 180;
        return `${(width / 2 + reach * Math.sin(radians)).toFixed(1)} ${(reach * Math.cos(radians)).toFixed(1)}`;
      };
      return path(`M${from}L${edge(0)}L${edge(11)}Z`, {});
    })
    .join("");
  return group(markup, { fill: color, opacity });
}

/** Blurred lights, and a few sharp ones. */
export function bokeh(
  d,
  width,
  height,
  colors,
  { count = 16, seed = 3, strength = 0.35, twinkles = 8 } = {},
) {
  const roll = dice(seed);
  let markup = "";
  for (let index = 0; index < count; index++) {
    const color = colors[index % colors.length];
    markup += glow(d, roll(0, width), roll(0, height), roll(24, 80), color, strength);
  }
  for (let index = 0; index < twinkles; index++) {
    markup += sparkle(roll(8, width - 8), roll(10, height - 10), roll(3, 8), {
      fill: colors[0],
      opacity: 0.7,
    });
  }
  return markup;
}

/** Soft hills of colour, one behind the other. */
export function hills(width, height, colors) {
  return colors
    .map((color, index) => {
      const y = height * (0.2 + (index * 0.8) / colors.length);
      const lift = index % 2 ? 34 : -34;
      return path(
        `M0 ${y}C${width * 0.25} ${y - 46 + lift} ${width * 0.6} ${y + 40 - lift} ${width} ${y - lift * 0.6}V${height}H0Z`,
        { fill: color },
      );
    })
    .join("");
}
