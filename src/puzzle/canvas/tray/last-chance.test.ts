import { expect, test } from "vitest";
import { TrayPiece } from "../../engine/tray-piece";
import { BlockData } from "../../rules/block-data";
import { lastChance } from "./last-chance";

/** Every second column is free: only vertical pieces fit. */
const columns = Array.from({ length: 100 }, (_, index) => new BlockData(index % 2));

function tray(...texts: string[]): TrayPiece[] {
  return texts.map((text, slot) => {
    const piece = TrayPiece.fromString(slot, text);
    piece.disabled = text.startsWith("1-1,1");
    return piece;
  });
}

const game = { board: columns, isOver: false, rotateMode: true, canPark: true };

test.each([
  { name: "none needed, as a piece fits", pieces: tray("1-1,1", "1-1|1", "0-1"), turn: undefined },
  { name: "rotating the first piece that then fits", pieces: tray("0-1,1", "1-1,1|1,1", "1-1,1,1"), turn: 2 },
  { name: "the holder slot, if no rotation helps", pieces: tray("0-1", "1-1,1|1,1", "0-1"), park: 1 },
  {
    name: "the holder slot, if rotation is off",
    pieces: tray("1-1,1", "0-1", "0-1"),
    state: { rotateMode: false },
    park: 0,
  },
  {
    name: "none, if the holder slot is full or locked",
    pieces: tray("0-1", "1-1,1|1,1", "0-1"),
    state: { canPark: false },
  },
  { name: "none in a lost game", pieces: tray("1-1,1", "0-1", "0-1"), state: { isOver: true } },
])("the last chance: $name", ({ pieces, state, turn, park }) => {
  const found = lastChance({ ...game, ...state, tray: pieces });
  expect([found.turn?.slot, found.park?.slot]).toEqual([turn, park]);
});
