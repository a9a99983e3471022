import { expect, test, vi } from "vitest";
import { guideLevel, levelById } from "../rules/casual-levels";
import { blockJigsawGuideConfig } from "../rules/guide-level";
import { landingOf } from "../rules/landing";
import { CasualGameEngine } from "./casual-game-engine";
import type { JigsawPiece } from "./jigsaw-piece";

function play(id = "jigsaw_1", options = {}) {
  const host = { didSettle: vi.fn(), didWin: vi.fn() };
  let style = 0;
  const engine = new CasualGameEngine(host, () => ++style);
  const source = { configOf: () => blockJigsawGuideConfig, random: () => 0.99, reportError: vi.fn() };
  engine.start(levelById(id, source), options);
  const [a, b, c, d] = engine.pieces as [JigsawPiece, JigsawPiece, JigsawPiece, JigsawPiece];
  return { engine, host, a, b, c, d };
}

const cellsOf = (engine: CasualGameEngine, piece: JigsawPiece): number =>
  engine.board.cells.filter(({ count }) => count === piece.number).length;

test("a piece half a cell outside the board is off it", () => {
  const pitch = 37;
  expect(landingOf({ x: -18.4, y: 2.5 * pitch }, 36)).toEqual({ row: 3, col: -0 });
  expect(landingOf({ x: -18.5, y: 0 }, 36).col).toBe(-1);
});

test("a piece can't be dropped on walls or beyond the board's edge, but its empty cells don't count", () => {
  const { engine, a, c } = play();
  expect(engine.canDrop(a, { row: 1, col: 0 })).toBe(true);
  expect(engine.canDrop(c, { row: 1, col: 0 })).toBe(false);
  expect(engine.canDrop(c, { row: 3, col: 7 })).toBe(false);
  expect(engine.canDrop(c, { row: 3, col: -1 })).toBe(false);
});

test("a drop sends whole pieces that it covers back to the tray, and a piece is picked up as a whole", () => {
  const { engine, host, a, c, d } = play();
  engine.drop(c, { row: 5, col: 1 });
  engine.drop(d, { row: 5, col: 5 });
  engine.drop(a, { row: 3, col: 3 });
  expect([c.place, d.place, a.place]).toEqual([undefined, undefined, { row: 3, col: 3 }]);
  expect(engine.board.cells.filter(({ count }) => count > 0 && count < 99)).toHaveLength(a.shape.score);
  expect(engine.step).toBe(3);
  expect(host.didSettle).toHaveBeenCalledTimes(4);

  expect(engine.pieceAt({ row: 3, col: 7 })).toBeUndefined();
  expect(engine.pieceAt({ row: 4, col: 6 })).toBe(a);
  engine.lift(a);
  expect(cellsOf(engine, a)).toBe(0);
  // If the player leaves now, the piece is saved as off the board.
  expect(host.didSettle).toHaveBeenCalledTimes(5);
});

test("a hint removes misplaced pieces and fixes the first piece of the tray, which stays after a restart", () => {
  const { engine, a, b, c, d } = play();
  engine.drop(a, a.target);
  engine.drop(d, c.target);
  expect(engine.hint()).toBe(b);
  expect([a, b, c, d].map(({ place }) => place)).toEqual([a.target, b.target, undefined, undefined]);
  expect(engine.pieceAt({ row: 4, col: 7 })).toBeUndefined();
  expect(engine.canDrop(d, { row: 4, col: 4 })).toBe(false);

  engine.restart();
  expect([a, b, c, d].map(({ place }) => place)).toEqual([undefined, b.target, undefined, undefined]);
  expect(cellsOf(engine, b)).toBe(17);
  expect(engine.board.cells.filter(({ count }) => count === 0)).toHaveLength(66 - 17);
});

test("the level is won once every piece is on the board, even if hints placed some", () => {
  const { engine, host, a, b, c, d } = play();
  for (const piece of [a, b, c]) engine.drop(piece, piece.target);
  expect(engine.isOver).toBe(false);
  expect(engine.hint()).toBe(d);
  expect(engine.isOver).toBe(true);
  expect(host.didWin).toHaveBeenCalledOnce();
});

test("the player's first levels accept pieces only where they belong", () => {
  const { engine, c, d } = play("jigsaw_1", { isGuideLevel: true });
  expect(engine.canDrop(c, d.target)).toBe(false);
  expect(engine.canDrop(c, c.target)).toBe(true);
});

test("a saved level continues where it was left", () => {
  const { engine, a, d } = play("1133,1233,2243,2444");
  engine.hint();
  engine.drop(d, { row: 2, col: 0 });
  const saved = engine.save();
  const later = new CasualGameEngine({}, () => 5);
  if (saved) later.start(saved);
  expect(later.pieces.map(String)).toEqual(engine.pieces.map(String));
  expect(later.board).toEqual(engine.board);
  expect(later.pieceAt(a.target)).toBeUndefined();
});

test("in the lesson, all pieces except the last are fixed", () => {
  const { engine, host } = play();
  engine.start(guideLevel());
  const last = engine.pieces.filter(({ place }) => !place);
  expect(last.map(({ number }) => number)).toEqual([4]);
  for (const piece of last) engine.drop(piece, piece.target);
  expect(host.didWin).toHaveBeenCalledOnce();
});
