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

/** A picture or an ornament that contains some of the items to collect. */
export function startBoardWith(items: readonly number[], filledCells: number, random: Random): Board {
  const isMotif = randomInt(random, 3) === 0;
  const board = isMotif ? motifBoard(random) : ornamentBoard(random, filledCells);
  const mirrored = (index: number) =>
    isMotif ? `${Math.floor(index / 10)} ${Math.abs((index % 10) - 4.5)}` : orbitOf(index);
  const groups = shuffled(random, new Set(Object.keys(board).map((index) => mirrored(Number(index)))));
  // Place each item once before any of them twice: small boards may have no more room.
  const itemIn = new Map(
    groups
      .slice(0, 2 * items.length)
      .map((group, at) => [group, BlockData.collection(items[at % items.length] ?? 0, 1).toString()]),
  );
  return Object.fromEntries(
    Object.entries(board).map(([index, cell]) => [index, itemIn.get(mirrored(Number(index))) ?? cell]),
  );
}

/** A picture in random colours. */
function motifBoard(random: Random): Board {
  const [p = "r", q = "y"] = shuffled(random, petals);
  const rows = randomItem(random, motifs) ?? [];
  return toBoard(rows.join("").replaceAll("p", p).replaceAll("q", q));
}

const toBoard = (cells: string): Board =>
  Object.fromEntries(
    [...cells].flatMap((colour, index) => (colour === "." ? [] : [[index, cellOf(colour)]])),
  );

/** Groups of cells that are mirror images of each other, by their two distances from the centre. */
const orbits = [0, 1, 2, 3, 4].flatMap((far) =>
  Array.from({ length: far + 1 }, (_, near) => ({ far, near })),
);

const orbitOf = (index: number): number => {
  const away = [Math.floor(index / 10), index % 10].map((place) => Math.floor(Math.abs(place - 4.5)));
  return orbits.findIndex(({ far, near }) => far === Math.max(...away) && near === Math.min(...away));
};

/** A pattern with eightfold symmetry, like a flower from above. Chooses among many the ones with the simplest outline. */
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

/** The number of edges between filled and empty cells. */
const edgesOf = (cells: string): number =>
  [...cells].filter((cell, index) => index % 10 < 9 && (cell === ".") !== (cells[index + 1] === ".")).length;
