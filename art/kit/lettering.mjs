import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import opentype from "opentype.js";
import { tone } from "./colors.mjs";
import { box, group, path, round } from "./drawing.mjs";

const file = fileURLToPath(import.meta.resolve("@fontsource/nunito/files/nunito-latin-900-normal.woff"));
const bytes = readFileSync(file);
const font = opentype.parse(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));

const CAP_HEIGHT = 0.705;

function outline(character, size) {
  const glyph = font.charToGlyph(character);
  const shape = glyph.getPath(0, 0, size);
  const d = shape.commands
    .map(({ type, x1, y1, x2, y2, x, y }) => {
      const points = { M: [x, y], L: [x, y], Q: [x1, y1, x, y], C: [x1, y1, x2, y2, x, y], Z: [] }[type];
      return type + points.map(round).join(" ");
    })
    .join("");
  const { x1: left, x2: right, y1: top, y2: bottom } = shape.getBoundingBox();
  return { d, advance: (glyph.advanceWidth * size) / font.unitsPerEm, left, right, top, bottom };
}

/** A word in the game's font on the baseline y = 0: an outline for each letter, and the bounds of the word. */
export function spell(text, size, space = 0) {
  let pen = 0;
  const letters = [...text].map((character) => {
    const letter = { ...outline(character, size), x: pen };
    pen += letter.advance + space;
    return letter;
  });
  return {
    letters,
    left: letters[0].left,
    right: Math.max(...letters.map((letter) => letter.x + letter.right)),
    top: Math.min(...letters.map((letter) => letter.top)),
    bottom: Math.max(...letters.map((letter) => letter.bottom)),
  };
}

// How far effects extend beyond a letter's outline, relative to the font size.
const FAT = 0.026;
const RIM = FAT + 0.034;
const COAT = RIM + 0.04;
const DROP = 0.045;
const DANCE = 0.02;

/**
 * Inflated lettering for praise and points: the letters vary a little in height and angle, and have a white rim and a
 * dark outline that keeps them readable on any board. They are scaled to fill the width or the height. Characters that
 * appear next to each other, such as digits, are scaled as if they were `like`.
 */
export function balloon(d, text, { width, height, colors, coat = "#2b0a57", dance = 1, like = text }) {
  const ink = spell(like, 1, FAT * 1.5);
  const size = Math.min(
    width / (ink.right - ink.left + 2 * COAT),
    height / (ink.bottom - ink.top + 2 * COAT + DROP + 2 * DANCE * dance),
  );
  const { letters, left, right } = spell(text, size, FAT * 1.5 * size);
  const originX = (width - left - right) / 2;
  const originY = (height - (ink.top + ink.bottom + DROP) * size) / 2;
  const placed = letters.map(({ d: shape, x, advance }, index) => {
    const beat = (index % 2 ? 1 : -1) * dance;
    const place = `translate(${round(originX + x)} ${round(originY + beat * DANCE * size)})`;
    const lean = `rotate(${round(beat * 2.2)} ${round(advance / 2)} ${round((-size * CAP_HEIGHT) / 2)})`;
    return { shape, transform: place + lean };
  });
  const layer = (paint, reach, shift = 0) =>
    group(placed.map(({ shape, transform }) => path(shape, { transform })).join(""), {
      fill: paint,
      stroke: paint,
      "stroke-width": 2 * reach * size,
      "stroke-linejoin": "round",
      transform: shift ? `translate(0 ${round(shift * size)})` : undefined,
    });
  const [light, full, deep] = colors;
  const body = d.sweep(
    [
      [0, light],
      [0.5, full],
      [1, deep],
    ],
    [0, round(-size * (CAP_HEIGHT + FAT)), 0, round(size * FAT)],
  );
  const inside = FAT - 0.016;
  const shine = d.mask(layer("#ffffff", inside) + layer("#000000", inside, 0.034));
  return (
    layer(coat, COAT, DROP) +
    layer(coat, COAT) +
    layer("#ffffff", RIM) +
    layer(tone(deep, -0.1), FAT + 0.006) +
    layer(body, FAT) +
    box(0, 0, width, height, 0, { fill: "#ffffff", opacity: 0.85, mask: shine })
  );
}
