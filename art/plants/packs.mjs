import { readFileSync } from "node:fs";
import { strToU8 } from "fflate";
import { toPack } from "../kit/archive.mjs";
import { Drawing } from "../kit/drawing.mjs";
import { pot, soil, turned } from "./parts.mjs";
import { species } from "./species.mjs";

const [WIDTH, HEIGHT] = [230, 300];
const STAGES = [0, 1, 2, 3];

/** A plant in its pot, as SVG, which is sharp at every size and the same on every machine. */
export function drawPlant({ potColor, draw }, stage) {
  const d = new Drawing(WIDTH, HEIGHT);
  const content = pot(d, potColor, "#fff3d6") + soil() + draw(d, stage);
  return d.toSvg(turned(content, WIDTH / 2, 230), 2);
}

/** A plant's names by locale, read from its file. Languages that share a name share a line. */
function translate(title) {
  const file = new URL(`names/${title.toLowerCase().replaceAll(" ", "-")}.txt`, import.meta.url);
  const lines = readFileSync(file, "utf8").trim().split("\n");
  return Object.fromEntries(
    lines.flatMap((line) => {
      const [locales, name] = line.split(" | ");
      return locales.split(" ").map((locale) => [locale, name]);
    }),
  );
}

/** The pack of an activity: a picture for each number of finished groups, and its title. */
export function makePack(activity) {
  const plant = species.find(({ id }) => id === activity);
  const config = {
    stuffStates: STAGES.map((stage) => ({ type: "image", path: `${stage}.svg` })),
    title: plant.title,
    trans: translate(plant.title),
  };
  const pictures = STAGES.map((stage) => [`${stage}.svg`, strToU8(drawPlant(plant, stage))]);
  return toPack({ "config.json": strToU8(JSON.stringify(config)), ...Object.fromEntries(pictures) }, 9);
}
