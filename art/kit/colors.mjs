/** Colours are hex strings. They are mixed and shaded in OKLCH, where equal steps look equal. */

const toLinear = (value) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
const toGamma = (value) => (value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055);

function linearRgb(hex) {
  const channel = (start) => toLinear(Number.parseInt(hex.slice(start, start + 2), 16) / 255);
  return [channel(1), channel(3), channel(5)];
}

function toOklab(hex) {
  const [r, g, b] = linearRgb(hex);
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
}

function fromOklab(/** @type {number[]} */ [lightness, a, b]) {
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
}

function toHex(rgb) {
  const channel = (value) =>
    Math.round(255 * toGamma(Math.min(1, Math.max(0, value))))
      .toString(16)
      .padStart(2, "0");
  return `#${rgb.map(channel).join("")}`;
}

/** The colour between two others: 0 gives the first, 1 the second. */
export function mix(from, to, share) {
  const a = toOklab(from);
  const b = toOklab(to);
  return toHex(fromOklab(a.map((value, index) => value + (b[index] - value) * share)));
}

/**
 * A lighter (positive step) or darker (negative step) tone of a colour. Highlights shift towards yellow and shadows
 * towards blue, as on real things. Chroma is reduced until the colour is in the sRGB range.
 */
export function tone(hex, step, turn = 40) {
  const [lightness, a, b] = toOklab(hex);
  const target = Math.min(0.99, Math.max(0.02, lightness + step));
  const hue = Math.atan2(b, a);
  const warm = (100 * Math.PI) / 180;
  const distance = Math.atan2(Math.sin(warm - hue), Math.cos(warm - hue));
  const turned =
    hue +
    Math.sign(distance) *
      Math.min(Math.abs(distance), (Math.abs(step) * turn * Math.PI) / 180) *
      Math.sign(step);
  let chroma = Math.hypot(a, b);
  for (;;) {
    const rgb = fromOklab([target, chroma * Math.cos(turned), chroma * Math.sin(turned)]);
    if (chroma < 0.002 || rgb.every((value) => value > -0.002 && value < 1.002)) return toHex(rgb);
    chroma *= 0.97;
  }
}
