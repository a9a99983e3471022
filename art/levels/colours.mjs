import { drawingOf, rasterise } from "./drawings.mjs";

/** The colours of pieces, by the piece's id modulo six. */
export const colourNames = ["red", "orange", "yellow", "green", "blue", "purple"];

/** For each colour, the others that go best with it, in order. */
const families = [
  "red purple orange yellow blue green",
  "orange yellow red purple green blue",
  "yellow orange green red blue purple",
  "green yellow blue orange purple red",
  "blue purple green yellow red orange",
  "purple blue red orange yellow green",
].map((family) => family.split(" ").map((name) => colourNames.indexOf(name)));

/** The upper limit of each colour's hue, in degrees. */
const ends = [16, 40, 66, 165, 250, 325, 360];

/** The possible colours of a finished picture, best first. */
export async function coloursOf({ key, colour }, level) {
  const shares = colour ? colourNames.map((name) => Number(name === colour)) : await sharesIn(drawingOf(key));
  const most = Math.max(...shares);
  // Any colour suits a grey picture.
  return families[most > 0 ? shares.indexOf(most) : level % 6];
}

/** The amount of each colour in a drawing. */
async function sharesIn(drawing) {
  const side = 32;
  const pixels = await rasterise(drawing, drawing, side, side);
  const shares = Array(6).fill(0);
  let area = 0;
  let coloured = 0;
  for (let index = 0; index < pixels.length; index += 4) {
    const [red, green, blue, opacity] = pixels.subarray(index, index + 4);
    const high = Math.max(red, green, blue);
    const range = high - Math.min(red, green, blue);
    if (opacity < 128) continue;
    area++;
    // Ignore greys.
    if (range < 40) continue;
    coloured++;
    let hue = 4 + (red - green) / range;
    if (high === red) hue = (green - blue) / range;
    else if (high === green) hue = 2 + (blue - red) / range;
    const colour = ends.findIndex((end) => (60 * hue + 360) % 360 <= end) % 6;
    // Dark reds look brown.
    shares[colour === 0 && high < 170 ? 1 : colour] += range;
  }
  return coloured > area / 4 ? shares : [0];
}
