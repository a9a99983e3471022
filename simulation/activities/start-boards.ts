import { type BALevel, startBoard } from "../../src/activity/rules/activity";
import { type Random, randomInt, randomItem, shuffled } from "../../src/base/random";
import { BlockData } from "../../src/puzzle/rules/block-data";
import { WipedData } from "../../src/puzzle/rules/wiped-data";
import { motifs } from "./motifs";

type Board = BALevel["board"];

/** The skin's blocks: red, orange, yellow, green, blue and violet. */
const colours = "roygbv";
const petals = ["r", "o", "y", "b", "v"];

const cellOf = (colour: string): string => {
  const style = colours.indexOf(colour);
  return style === 0 ? "1" : `1:0:${style}`;
};

const hasFullLine = (board: Board): boolean =>
  WipedData.create(startBoard({ type: "score", levelId: "", board })).willWipe;

/** A picture or an ornament, with some of what is to be collected in it. */
export function startBoardWith(items: readonly number[], filledCells: number, random: Random): Board {
  const isMotif = randomInt(random, 3) === 0;
  const board = isMotif ? motifBoard(random) : ornamentBoard(random, filledCells);
  const mirrored = (index: number) =>
    isMotif ? `${Math.floor(index / 10)} ${Math.abs((index % 10) - 4.5)}` : orbitOf(index);
  const groups = shuffled(random, new Set(Object.keys(board).map((index) => mirrored(Number(index)))));
  // One for each item comes first: small boards have no second ones.
  const itemIn = new Map(
    groups
      .slice(0, 2 * items.length)
      .map((group, at) => [group, BlockData.collection(items[at % items.length] ?? 0, 1).toString()]),
  );
  return Object.fromEntries(
    Object.entries(board).map(([index, cell]) => [index, itemIn.get(mirrored(Number(index))) ?? cell]),
  );
}

/** A picture in fresh colours. */
function motifBoard(random: Random): Board {
  const [p = "r", q = "y"] = shuffled(random, petals);
  const rows = randomItem(random, motifs) ?? [];
  return toBoard(rows.join("").replaceAll("p", p).replaceAll("q", q));
}

const toBoard = (cells: string): Board =>
  Object.fromEntries(
    [...cells].flatMap((colour, index) => (colour === "." ? [] : [[index, cellOf(colour)]])),
  );

/** The cells that mirrors turn into each other lie as far from the middle: so many rows, and so many columns. */
const orbits = [0, 1, 2, 3, 4].flatMap((far) =>
  Array.from({ length: far + 1 }, (_, near) => ({ far, near })),
);

const orbitOf = (index: number): number => {
  const away = [Math.floor(index / 10), index % 10].map((place) => Math.floor(Math.abs(place - 4.5)));
  return orbits.findIndex(({ far, near }) => far === Math.max(...away) && near === Math.min(...away));
};

/** The same from all eight sides, like a flower from above. Of many draws it is the one with the calmest outline. */
function ornamentBoard(random: Random, filledCells: number): Board {
  const chosen = shuffled(random, petals).slice(0, 3);
  const draws = Array.from({ length: 60 }, () => {
    const inks = orbits.map(({ far }) => (random() < filledCells / 100 ? chosen[far % 3] : "."));
    return Array.from({ length: 100 }, (_, index) => inks[orbitOf(index)]).join("");
  });
  const fitting = draws.filter((cells) => !hasFullLine(toBoard(cells)));
  const faultOf = (cells: string) => edgesOf(cells) + 4 * Math.abs(filledIn(cells) - filledCells);
  return toBoard(fitting.sort((a, b) => faultOf(a) - faultOf(b))[randomInt(random, 3)] ?? "");
}

const filledIn = (cells: string): number => cells.replaceAll(".", "").length;

/** Where filled cells meet empty ones. */
const edgesOf = (cells: string): number =>
  [...cells].filter((cell, index) => index % 10 < 9 && (cell === ".") !== (cells[index + 1] === ".")).length;
