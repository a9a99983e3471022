import { BlockData } from "../puzzle/rules/block-data";
import type { BoardCells } from "../puzzle/rules/board-cells";

/** One lesson: a board with a single gap, and the piece that fills it. */
export interface Lesson {
  readonly board: BoardCells;
  /** The tray's slots and the holder slot in their saved form. */
  readonly tray: readonly string[];
  readonly gap: ReadonlySet<number>;
}

const trayOf = (piece: string) => ["0-1", `1-${piece}`, "0-1", "0-1"];

/** "#" is filled, "o" is part of the gap, and all other cells are blocked. */
function lesson(piece: string, rows: string): Lesson {
  const signs = [...rows.replaceAll(/\s/g, "")];
  const cellOf = (sign: string) => new BlockData(sign === "#" ? 1 : sign === "o" ? 0 : -1);
  return {
    board: signs.map(cellOf),
    tray: trayOf(piece),
    gap: new Set(signs.flatMap((sign, index) => (sign === "o" ? index : []))),
  };
}

export const lessons: readonly [Lesson, ...Lesson[]] = [
  lesson(
    "1",
    `..........
     ..........
     ..........
     ..........
     ..........
     ####o#####
     ..........
     ..........
     ..........
     ..........`,
  ),
  lesson(
    "0,0,1|0,0,1|1,1,1",
    `.....#....
     .....#....
     .....#....
     .....#....
     #####o####
     #####o####
     ###ooo####
     .....#....
     .....#....
     .....#....`,
  ),
  // The piece fits only when it is turned.
  lesson(
    "1,0,0|1,0,0|1,1,1",
    `.....###..
     .....###..
     .....###..
     .....###..
     .....ooo..
     .....o##..
     .....o##..
     .....###..
     .....###..
     .....###..`,
  ),
];

/** The first pieces of a new player's first game. */
export const firstTray = ["1-1,1|1,1", "1-1,0|1,1", "1-1|1|1", "0-1"];
