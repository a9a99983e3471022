/*
 * Checks how a piece follows the finger and where it ends up. The first tests call the pure
 * functions for the lift and for telling a drag from a tap. The others drive a real `Dragging`
 * with pan events, on a scene reduced to what it needs, and read the piece's viewport or the
 * recorded drops and parkings. `stage.update` stands for a drawn frame, so its place between the
 * moves matters.
 */
import { expect, test } from "vitest";
import { Carrier } from "../../../canvas/carrier";
import { centreOf } from "../../../canvas/geometry";
import { tapTravel } from "../../../canvas/pan-gesture";
import type { Pictures } from "../../../canvas/pictures";
import { Stage } from "../../../canvas/stage";
import { colorful } from "../../../skins/themes/colorful";
import { TrayPiece } from "../../engine/tray-piece";
import { emptyBoard } from "../../rules/board-cells";
import { getMatchedData } from "../../rules/board-helper";
import { CandidateData } from "../../rules/candidate-data";
import { MatchedData } from "../../rules/matched-data";
import { measureLayout } from "../game-layout";
import type { Scene } from "../scene";
import { Candidate } from "./candidate";
import { Dragging, leavesAsDrag, liftAbove } from "./dragging";
import { SafeCandidate } from "./safe-candidate";

const layout = { cellWidth: 35, trayCenter: { x: 195, y: 640 }, trayHeight: 90, trayScale: 0.44 };
const slot = { left: 20, top: 595, width: 80, height: 90 };
const holderSlot = { ...slot, left: 280 };

// The highest lift is half the piece's height plus two cells: 36 + 70 = 106. Between the tray's
// middle at 640 and its lower edge at 685 it falls evenly by 1.7 × 35 = 59.5, so halfway, at
// 662.5, it is 106 - 29.75 = 76.25.
test.each([
  { name: "two cells above the finger", y: 600, lift: 106 },
  { name: "from the tray's middle", y: 640, lift: 106 },
  { name: "lower when the finger is lower", y: 662.5, lift: 76.25 },
  { name: "1.7 cells less at the slot's lower edge", y: 685, lift: 46.5 },
  { name: "the same below the slot", y: 800, lift: 46.5 },
])("a held piece floats $name", ({ y, lift }) => {
  expect(liftAbove({ x: 0, y }, 72, layout)).toBeCloseTo(lift);
});

test.each([
  [390, 844],
  [390, 664],
  [375, 553],
  [360, 512],
  [768, 1024],
  [1024, 1366],
])("a piece that was only tapped doesn't come over the board at %i × %i", (width, height) => {
  // The shapes are the shortest and a column of five cells. As the board is empty, only the
  // position can keep them from fitting.
  for (const hasPropRow of [true, false]) {
    const layout = measureLayout({ width, height }, { insets: { top: 0, bottom: 0 }, hasPropRow });
    const { boardRect, cellWidth, trayCenter } = layout;
    for (const shape of ["1", "1|1|1|1|1"].map(CandidateData.fromString)) {
      const pieceHeight = shape.rows * (cellWidth + 1);
      // Not even if the finger has rolled a little.
      const y = trayCenter.y - (tapTravel - 1) - liftAbove(trayCenter, pieceHeight, layout);
      const offset = { x: 100, y: y - pieceHeight / 2 - boardRect.top };
      expect(getMatchedData(emptyBoard, shape, offset, cellWidth).fits).toBe(false);
    }
  }
});

// What counts is the travel before the finger crosses the slot's edge, here at 595. From 598 that
// is only 3 pixels, although the finger moves 8; from 605 it is 10, even if no frame saw the
// finger there. The shorter movement is about 4.2 pixels long.
test.each([
  { name: "5 pixels inside the slot", down: [60, 640], finger: [60, 635], isDrag: true },
  { name: "a shorter movement", down: [60, 640], finger: [63, 637], isDrag: false },
  { name: "leaving the slot before that", down: [60, 598], finger: [60, 590], isDrag: false },
  { name: "leaving it far between two frames", down: [60, 605], finger: [60, 500], isDrag: true },
] as const)("with rotation on, a drag needs 5 pixels of travel: $name", ({ down, finger, isDrag }) => {
  const point = ([x, y]: readonly [number, number]) => ({ x, y });
  expect(leavesAsDrag(slot, point(down), point(finger))).toBe(isDrag);
});

/** A piece over a board whose lower edge is at this height. Its drop ends the game. */
function hold(boardEnd = 600) {
  const pictures = { get: () => undefined, preCache: async () => undefined } as unknown as Pictures;
  const stage = new Stage(pictures);
  const scene = {
    engine: {
      // A getter, because the answer changes with the first drop. `drops` is declared further
      // down, so nothing may ask before `hold` has got there; the constructor of `Candidate`
      // doesn't.
      get isOver() {
        return drops.length > 0;
      },
      rotateMode: false,
      canPark: true,
      held: { used: true },
      park: () => parked.push(true),
    },
    screen: {},
    sounds: { playOnMotionDown() {} },
    stage,
    layout,
    theme: colorful,
  } as unknown as Scene;
  const piece = new TrayPiece(0, CandidateData.fromString("1,1|1,1"));
  const candidate = new Candidate(scene, piece, slot, new Carrier(pictures));
  const drops: number[] = [];
  const parked: boolean[] = [];
  const board = {
    hint() {},
    hover() {},
    centreAt: () => ({ x: 0, y: 0 }),
    // Returns the height in pixels as the row, to distinguish the positions.
    placeUnder({ piece, viewport }: Pick<Candidate, "piece" | "viewport">) {
      const { y } = centreOf(viewport);
      return new MatchedData(piece.shape, Math.round(y), 0, y < boardEnd);
    },
  };
  const tray = {
    // Offers the same piece at any point, even after a drop.
    candidateAt: () => candidate,
    holder: new SafeCandidate(scene, holderSlot, { price: 5, status: () => "free" }),
  } as unknown as ConstructorParameters<typeof Dragging>[2];
  const dragging = new Dragging(scene, board, tray, (_, matched) => drops.push(matched.row));
  return { stage, candidate, dragging, drops, parked };
}

test("the piece keeps its position relative to the finger, until it is taken away", () => {
  const { candidate, dragging } = hold();
  dragging.onPanStart({ x: 70, y: 620 });
  // The viewport follows the goal of the movement, not the drawn pose, so the position can be
  // checked without waiting for the animation.
  expect(centreOf(candidate.viewport)).toEqual({ x: 60, y: 640 - 106 });
  dragging.onPanUpdate({ x: 80, y: 580 });
  expect(centreOf(candidate.viewport)).toEqual({ x: 70, y: 600 - 106 });

  dragging.interruptDragging();
  dragging.onPanUpdate({ x: 90, y: 500 });
  expect(centreOf(candidate.viewport)).toEqual(centreOf(slot));
});

// The finger starts at 620 with the piece's centre at 534, so at 500 the centre is at 414, and a
// frame shows it there. The last 3 pixels up to 497 are ignored on release, but the 100 pixels up
// to 400 count: 534 - 220 = 314.
test.each([
  { name: "where the last frame showed it, even if the finger rolls", y: 497, row: 414 },
  { name: "where it was flung", y: 400, row: 314 },
])("the piece lands $name", ({ y, row }) => {
  const { stage, dragging, drops } = hold();
  dragging.onPanStart({ x: 70, y: 620 });
  dragging.onPanUpdate({ x: 70, y: 500 });
  stage.update(0.016);
  dragging.onPanUpdate({ x: 70, y });
  dragging.onPanEnd();
  dragging.interruptDragging();
  expect(drops).toEqual([row]);
});

// The second round would pick up the same piece again, and a second 414 would be recorded, if the
// finished game didn't prevent it.
test("a touch that lets the last piece land picks up no other one", () => {
  const { stage, dragging, drops } = hold();
  for (const _ of ["the last move", "in haste"]) {
    dragging.onPanStart({ x: 70, y: 620 });
    dragging.onPanUpdate({ x: 70, y: 500 });
    stage.update(0.016);
    dragging.onPanEnd();
  }
  dragging.interruptDragging();
  expect(drops).toEqual([414]);
});

// The finger moves up by 40, so the piece's centre goes from 534 to 494. That is above a board end
// of 520, where it fits, but below one of 480, where only the holder slot under the finger
// remains.
test.each([
  { name: "the board, where its piece fits", boardEnd: 520, drops: [494], parked: [] },
  { name: "the slot", boardEnd: 480, drops: [], parked: [true] },
])("a finger on the holder slot aims at $name", ({ boardEnd, drops, parked }) => {
  const held = hold(boardEnd);
  const { dragging } = held;
  dragging.onPanStart(centreOf(slot));
  dragging.onPanUpdate({ x: 320, y: 600 });
  held.stage.update(0.016);
  dragging.onPanEnd();
  dragging.interruptDragging();
  expect(held).toMatchObject({ drops, parked });
});
