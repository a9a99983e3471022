import { observable, runInAction } from "mobx";
import { expect, test } from "vitest";
import { fakeCanvas } from "../../../../tests/support/fake-canvas";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import { seededRandom } from "../../../base/random";
import type { Pictures } from "../../../canvas/pictures";
import { Stage } from "../../../canvas/stage";
import { colorful } from "../../../skins/themes/colorful";
import type { TrayPiece } from "../../engine/tray-piece";
import { BlockData } from "../../rules/block-data";
import { type BoardCells, emptyBoard } from "../../rules/board-cells";
import { boardAfterDrop } from "../../rules/board-helper";
import { CandidateData } from "../../rules/candidate-data";
import { reviveArea } from "../../rules/revive-area";
import { WipedData } from "../../rules/wiped-data";
import { BlockLooks } from "../block-looks";
import type { Scene } from "../scene";
import { Board } from "./board";

const empty = "..........";
const checkered = Array.from({ length: 10 }, (_, row) => (row % 2 ? "1.1.1.1.1." : ".1.1.1.1.1"));

/** A board with these first rows: dots are empty cells, digits the skin's styles from 1 on, and $ is a coin. */
function show(...rows: readonly string[]) {
  const cells = [...rows.join("").padEnd(100, ".")].map((sign) => {
    if (sign === ".") return BlockData.empty;
    return sign === "$" ? BlockData.collection(1, 2) : new BlockData(1, "block", Number(sign) - 1);
  });
  const engine = {
    shown: observable.box<BoardCells>(cells, { deep: false }),
    get board(): BoardCells {
      return engine.shown.get();
    },
    set board(board) {
      runInAction(() => engine.shown.set(board));
    },
    isOver: false,
    reborn: () => {
      engine.board = engine.board.map((cell, index) => (reviveArea.includes(index) ? cell.wipeOnce() : cell));
      return [];
    },
    clearBoard: () => {
      engine.board = emptyBoard;
    },
  };
  const page = observable({ isDimmed: false });
  const pictures = { get: (path: string) => path, preCacheList: async () => {} };
  const stage = new Stage(pictures as unknown as Pictures);
  const scene = {
    engine,
    stage,
    layout: phoneLayout,
    theme: colorful,
    looks: new BlockLooks(stage, colorful),
    screen: {},
    page,
    sounds: { playOnSuccess() {} },
    random: seededRandom(1),
  } as unknown as Scene;
  const board = new Board(scene, scene);

  const { left, top } = phoneLayout.boardRect;
  const pitch = phoneLayout.cellWidth + 1;
  const hover = (shape: string, row: number, col: number) => {
    const matched = board.placeUnder({
      piece: { shape: CandidateData.fromString(shape) } as TrayPiece,
      viewport: { left: left + col * pitch, top: top + row * pitch, width: 0, height: 0 },
    });
    board.hover(matched);
    return matched;
  };

  const renderAll = (canvas: CanvasRenderingContext2D) => {
    board.render(canvas);
    board.renderWipes(canvas);
  };

  /** Returns one frame in the signs above, with g for ghosts, m for marked cells and - for shrinking ones. */
  const look = (render = renderAll) => {
    const signs = new Array<string>(100).fill(".");
    let veil = 0;
    const canvas = {
      globalAlpha: 1,
      drawImage(path: string, x: number, y: number, width: number) {
        const kind = /block_(coin|match|colorful_(\d))/.exec(path);
        if (!kind) return;
        const index =
          10 * Math.floor((y + width / 2 - top) / pitch) + Math.floor((x + width / 2 - left) / pitch);
        const sign = kind[2] ?? (kind[1] === "coin" ? "$" : "m");
        signs[index] = canvas.globalAlpha < 1 ? "g" : width < pitch ? "-" : sign;
      },
      roundRect(_x: number, _y: number, width: number, height: number) {
        if (width === board.boardRect.width) veil = height / width;
      },
    };
    render(fakeCanvas(canvas));
    return { rows: signs.join("").match(/.{10}/g) ?? [], veil };
  };

  return {
    board,
    engine,
    page,
    stage,
    hover,
    drop(shape: string, row: number, col: number) {
      const matched = hover(shape, row, col);
      board.hover(undefined);
      const before = engine.board;
      const wiped = WipedData.create(before, matched);
      engine.board = boardAfterDrop(engine.board, wiped, matched);
      board.showDrop({ before, matched, wiped, combo: 1, points: 0 });
    },
    wind: (milliseconds: number) => {
      for (let past = 0; past < milliseconds; past++) stage.update(0.001);
    },
    row: (row: number) => look().rows[row],
    /** As pictures of the board show it elsewhere. */
    rowAtRest: (row: number) => look((canvas) => board.renderBoard(canvas)).rows[row],
    veil: () => look().veil,
  };
}

test("a held piece shows where it would land, and its style spreads along the line that it would complete", () => {
  const { hover, wind, row } = show(empty, "2345$6234.");
  hover("1|1", 0.4, 8.6);
  expect([row(0), row(1)]).toEqual([".........g", "1345$6234g"]);
  wind(18);
  expect(row(1)).toBe("1111$6234g");

  // Another place that completes the same line keeps the cells that the wave has reached; the others wait again.
  hover("1|1", 1, 9);
  wind(10);
  expect([row(0), row(1), row(2)]).toEqual([empty, "1111$6234g", ".........g"]);
  wind(30);
  expect(row(1)).toBe("1111$1111g");

  expect(hover("1|1", -0.5, 9).fits).toBe(false);
  expect([row(0), row(1)]).toEqual([empty, "2345$6234."]);
});

test("the place of a piece that fits in only one is marked", () => {
  const full = "1111111111";
  const { board, wind, row } = show(...Array.from({ length: 9 }, () => full), "11111111..");
  board.hint({ shape: CandidateData.fromString("1,1") } as TrayPiece);
  wind(400);
  expect(row(9)).toBe("11111111mm");
  board.hint({ shape: CandidateData.fromString("1") } as TrayPiece);
  expect(row(9)).toBe("11111111..");
});

test("the cells of a wiped line shrink one after another; coins that need more wipes stay", () => {
  const { drop, wind, row, rowAtRest, stage } = show("2345$6234.");
  drop("1", 0, 9);
  expect(row(0)).toBe("1111$11111");
  wind(310);
  expect(row(0)).toBe("----$--111");
  expect(rowAtRest(0)).toBe("....$.....");
  drop("1,1", 0, 2);
  expect(row(0)).toBe("--11$--111");
  wind(280);
  expect(row(0)).toBe("..11$.....");
  wind(800);
  expect(stage.resting).toBe(true);
});

test("the veil opens over a lost board when the last piece has landed, stays while the reason is shown, and disappears with the board", () => {
  const { board, engine, wind, veil } = show(...checkered);
  let opened = false;
  board.startGameOverAnimation(() => {
    opened = true;
  });
  wind(70);
  expect(veil()).toBe(0);
  wind(200);
  expect([veil(), opened]).toEqual([expect.closeTo(0.5), false]);
  wind(201);
  expect([veil(), opened]).toEqual([1, false]);
  wind(1000);
  expect([veil(), opened]).toEqual([1, true]);
  engine.board = [...engine.board];
  expect(veil()).toBe(0);
});

test("the veil over a lost board gives way to a dialog's, and doesn't come back", () => {
  const { board, page, wind, veil } = show(...checkered);
  board.startGameOverAnimation(() => {});
  wind(1500);
  const veilPage = (isDimmed: boolean) =>
    runInAction(() => {
      page.isDimmed = isDimmed;
    });
  veilPage(true);
  expect(veil()).toBe(1);
  wind(150);
  expect(veil()).toBe(0);
  veilPage(false);
  expect(veil()).toBe(0);
});

test("a bomb clears the middle cell by cell, and a solved board is cleared completely", () => {
  const bombed = show(...checkered.slice(0, 4), "1.1.$.1.1.", ...checkered.slice(5));
  const ends: string[] = [];
  bombed.board.startRebornBombAnimation(() => ends.push("bomb"));
  expect([bombed.row(2), bombed.row(4)]).toEqual([".1.1.1.1.1", "1.1.$.1.1."]);
  bombed.wind(1970);
  expect(ends).toEqual([]);
  bombed.wind(10);
  expect([bombed.row(1), bombed.row(2), bombed.row(4)]).toEqual(["1.1.1.1.1.", ".1.......1", "1...$...1."]);

  const solved = show("1$1");
  solved.board.startGameSuccessAnim(() => ends.push("solved"));
  solved.wind(85);
  expect(ends).toEqual(["bomb"]);
  solved.wind(1400);
  expect(solved.engine.board).toEqual(emptyBoard);
  expect(solved.row(0)).toBe(empty);
  show().board.startGameSuccessAnim(() => ends.push("empty"));
  expect(ends).toEqual(["bomb", "solved"]);
});
