import { expect, test } from "vitest";
import { holdFrames, passFrames } from "../../../tests/support/frames";
import { ManualClock } from "../../../tests/support/manual-clock";
import { centreOf, type Point, rectAround } from "../../canvas/geometry";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { CasualGameEngine } from "../engine/casual-game-engine";
import { levelById } from "../rules/casual-levels";
import type { BlockJigsawCandidateList } from "./candidate-list";
import type { CasualCandidate } from "./casual-candidate";
import { CasualDragging } from "./casual-dragging";
import { measureCasualLayout } from "./casual-layout";
import type { Scene } from "./scene";
import { TraySlots } from "./tray-slots";

const layout = measureCasualLayout(
  5,
  { width: 390, height: 844 },
  { insets: { top: 0, bottom: 0 }, hasPropRow: true },
);
const middle = centreOf(layout.tray).y;

/** Nine pieces, of which the tray shows the first four and a half. */
function openLevel(grid = "11223,11223,44553,66778,99778") {
  holdFrames();
  const stage = new Stage({ get: () => undefined, preCache: async () => undefined } as unknown as Pictures);
  const clock = new ManualClock();
  const log: string[] = [];
  const engine = new CasualGameEngine({ didWin: () => log.push("win") }, () => 1);
  engine.start(levelById(grid, { configOf: () => undefined as never, random: () => 0.99, reportError() {} }));
  const slots = new TraySlots(engine, layout, stage);
  const candidates = engine.pieces.map((piece) => {
    let centre: Point = centreOf(slots.slotOf(piece));
    return {
      piece,
      get viewport() {
        return rectAround(centre, piece.shape.cols * 36, piece.shape.rows * 36);
      },
      onTouch: () => log.push(`touch ${piece.number}`),
      onDrag: () => log.push(`take ${piece.number}`),
      onFailed: () => log.push(`back ${piece.number}`),
      onDropDown: () => log.push(`drop ${piece.number}`),
      moveTo: (point: Point) => {
        centre = point;
      },
    } as unknown as CasualCandidate;
  });
  const candidateOf = (piece: CasualCandidate["piece"] | undefined) => piece && candidates[piece.index];
  const waitingAt = (point: Point) => candidateOf(slots.pieceAt(point));
  const board = { placeUnder: () => undefined, hover() {}, land() {}, leave() {}, mark() {} };
  const scene = { engine, layout, stage, sounds: { playOnMotionDown() {} } } as unknown as Scene;
  const tray = {
    slots,
    candidateOf,
    waitingAt,
  } as Partial<BlockJigsawCandidateList> as BlockJigsawCandidateList;
  const dragging = new CasualDragging(scene, board, tray, clock, (candidate, place) => {
    engine.drop(candidate.piece, place);
    candidate.onDropDown();
  });
  const frame = () => {
    clock.wind(1000 / 60);
    passFrames(1);
    stage.update(1 / 60);
  };
  return { engine, slots, dragging, candidates, log, frame };
}

test.each([
  { name: "upwards takes the piece", to: [42, middle - 5], log: ["touch 1", "take 1"] },
  { name: "steeply upwards takes it, too", to: [52, middle - 6], log: ["touch 1", "take 1"] },
  { name: "sideways scrolls", to: [30, middle - 5], log: ["touch 1", "back 1"], offset: -12 },
  { name: "downwards scrolls", to: [40, middle + 6], log: ["touch 1", "back 1"], offset: -2 },
  { name: "a shorter movement is undecided", to: [46, middle + 4], log: ["touch 1"] },
  {
    name: "sideways takes the piece if there is nothing left to scroll to",
    to: [60, middle],
    log: ["touch 1", "take 1"],
  },
] as const)(
  "a piece in the tray responds to a touch at once: $name",
  ({ to: [x, y], log: expected, ...rest }) => {
    const { dragging, slots, log } = openLevel();
    dragging.onPanStart({ x: 42, y: middle });
    dragging.onPanUpdate({ x, y });
    expect(log).toEqual(expected);
    expect(slots.scroll.offset).toBe("offset" in rest ? rest.offset : 0);
  },
);

test("a resting finger takes the piece too, and returns it to scroll", () => {
  const { dragging, frame, log } = openLevel();
  dragging.onPanStart({ x: 42, y: middle });
  for (let frames = 0; frames < 10; frames++) frame();
  expect(log).toEqual(["touch 1", "take 1"]);
  dragging.onPanUpdate({ x: 30, y: middle });
  expect(log).toEqual(["touch 1", "take 1", "back 1"]);
});

test("a finger that scrolls and then leaves the tray takes the piece under it", () => {
  const { dragging, log } = openLevel();
  dragging.onPanStart({ x: 200, y: middle });
  dragging.onPanUpdate({ x: 120, y: middle });
  dragging.onPanUpdate({ x: 120, y: layout.tray.top - 1 });
  expect(log).toEqual(["touch 3", "back 3", "take 3"]);
});

test("a fling scrolls on for 48 frames, at most to the end of the tray, and a touch stops it", () => {
  const { dragging, slots, frame } = openLevel();
  const fling = (way: number) => {
    dragging.onPanStart({ x: 200, y: middle });
    for (let step = 1; step <= 4; step++) {
      frame();
      dragging.onPanUpdate({ x: 200 + step * way, y: middle });
    }
    dragging.onPanEnd();
  };
  fling(-5);
  let frames = 0;
  for (; slots.scroll.running; frames++) frame();
  expect(frames).toBe(48);
  // The finger's own 20 pixels, and half of what its speed would cover.
  expect(slots.scroll.offset).toBeCloseTo(-20 - (5 * 49) / 2, 0);

  fling(-50);
  while (slots.scroll.running) frame();
  const last = slots.slotOf(slots.pieceAt({ x: 370, y: middle }) as never);
  expect(last.left + last.width).toBeCloseTo(380, 6);

  fling(5);
  frame();
  dragging.onPanStart({ x: 200, y: middle });
  expect(slots.scroll.running).toBe(false);
});

test("a piece is picked up from the board as a whole, and follows the finger from there", () => {
  const { engine, dragging, candidates, frame, log } = openLevel();
  const [first] = engine.pieces;
  if (!first) throw new Error("No pieces");
  engine.drop(first, { row: 1, col: 1 });
  const { left, top } = layout.boardRect;
  const down = { x: left + 60, y: top + 60 };
  dragging.onPanStart(down);
  dragging.onPanEnd();
  for (let frames = 0; frames < 3; frames++) frame();
  expect([first.place, log.splice(0)]).toEqual([{ row: 1, col: 1 }, ["take 1", "drop 1"]]);

  const before = centreOf((candidates[0] as CasualCandidate).viewport);
  dragging.onPanStart(down);
  expect([first.place, log]).toEqual([undefined, ["take 1"]]);
  dragging.onPanUpdate({ x: down.x + 30, y: down.y - 20 });
  frame();
  const { x, y } = centreOf((candidates[0] as CasualCandidate).viewport);
  expect(x - before.x).toBeCloseTo(30, 6);
  expect(y - before.y).toBeCloseTo(-20 - 0.4 * layout.cellWidth, 6);
  dragging.onPanEnd();
  expect(log).toEqual(["take 1", "back 1"]);
});

test("a touch that lets the last piece land picks none up again: a level is won only once", () => {
  const { engine, dragging, frame, log } = openLevel();
  const [last, ...others] = engine.pieces;
  for (const piece of others) engine.drop(piece, piece.target);
  if (last) last.place = last.target;
  const { left, top } = layout.boardRect;
  for (const wins of [0, 1, 1]) {
    dragging.onPanStart({ x: left + 10, y: top + 10 });
    dragging.onPanEnd();
    expect(log.filter((entry) => entry === "win")).toHaveLength(wins);
  }
  for (let frames = 0; frames < 3; frames++) frame();
  expect(log.filter((entry) => entry === "win")).toHaveLength(1);
});
