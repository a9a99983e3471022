import { expect, test, vi } from "vitest";
import { fakeCanvas } from "../../../tests/support/fake-canvas";
import { holdFrames, passFrames } from "../../../tests/support/frames";
import { ManualClock } from "../../../tests/support/manual-clock";
import type { Pictures } from "../../canvas/pictures";
import { CasualGameEngine } from "../engine/casual-game-engine";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { levelById } from "../rules/casual-levels";
import { blockJigsawGuideConfig } from "../rules/guide-level";
import { CasualGame } from "./casual-game";

Object.assign(document.fonts, { load: async () => [] });

const read = (level: string) =>
  levelById(level, { configOf: () => blockJigsawGuideConfig, random: () => 0.99, reportError() {} });

/** A level on its canvas. The picture of the next level never arrives. */
async function open(level: string) {
  holdFrames();
  let style = 0;
  const engine = new CasualGameEngine({}, () => ++style);
  engine.start(read(level));
  const playOnMotionDown = vi.fn();
  const game = new CasualGame(
    engine,
    {},
    {
      pictures: { get: (path: string) => path, preCacheList: async () => {} } as unknown as Pictures,
      loadPicture: async () =>
        game.objects ? new Promise(() => {}) : ({ mask: "mask", border: "border" } as never),
      sounds: { playOnMotionDown, playOnSuccess() {} } as never,
      vibration: {} as never,
      clock: new ManualClock(),
    },
  );
  game.resize({ width: 390, height: 844 }, { top: 0, bottom: 0 });
  await vi.waitFor(() => expect(game.isShown).toBe(true));

  const see = (frames: number) => {
    for (let frame = 0; frame < frames; frame++) {
      passFrames(1);
      for (const { stage } of game.layers) stage.update(1 / 60);
      for (const layer of game.layers) if (!layer.stage.isHeld) layer.render(fakeCanvas({}));
    }
  };
  return { engine, game, see, playOnMotionDown };
}

/** A level with its first piece in the board's corner, and a function that touches this piece. */
async function openWithPiece() {
  const { engine, game, see, playOnMotionDown } = await open("11223,11223,44553,66778,99778");
  const [, , , hand] = game.layers;
  const canvas = { style: { transform: "" } };
  hand.onShow?.(canvas as HTMLCanvasElement);
  const [piece] = engine.pieces as [JigsawPiece];
  engine.drop(piece, { row: 0, col: 0 });
  see(30);
  const { left, top } = game.boardRect;
  const touch = () => game.onPanStart({ x: left + 20, y: top + 20 });
  const isInHand = () => !canvas.style.transform.includes("scale(0)");
  return { engine, game, see, touch, isInHand, playOnMotionDown };
}

test("a piece that was only tapped leaves no copy over the board", async () => {
  const { game, see, touch, isInHand } = await openWithPiece();
  touch();
  see(1);
  expect(isInHand()).toBe(true);
  game.onPanEnd();
  see(30);
  expect(isInHand()).toBe(false);
});

test.each([0, 1, 2])(
  "a piece that is touched again %i frames after it was dropped stays in hand",
  async (frames) => {
    const { game, see, touch, isInHand } = await openWithPiece();
    touch();
    see(1);
    game.onPanEnd();
    see(frames);
    touch();
    see(30);
    expect(isInHand()).toBe(true);
  },
);

test("a piece that a hint places lands with the sound of a drop", async () => {
  const { engine, see, playOnMotionDown } = await openWithPiece();
  playOnMotionDown.mockClear();
  engine.hint();
  see(30);
  expect(playOnMotionDown).toHaveBeenCalledOnce();
});

/** The colours of the tiles in a picture, and the number of plates under them. */
function look(render: (canvas: CanvasRenderingContext2D) => void) {
  const colours = new Set<unknown>();
  let plates = 0;
  render(
    fakeCanvas({
      drawImage: (path: unknown) => `${path}`.includes("theme_block_colorful") && colours.add(path),
      roundRect: () => {
        plates += 1;
      },
    }),
  );
  return { colours: colours.size, plates };
}

test("a solved board of squares stays as it is until the next level's picture has loaded", async () => {
  const { engine, game, see } = await open("11223,11223,44553,66778,99778");
  for (const piece of engine.pieces) engine.drop(piece, piece.target);
  see(30);
  const [, board] = game.layers;
  const solved = look(board.render);
  expect(solved.plates).toBe(1);
  engine.start(read("jigsaw_1"));
  see(30);
  expect([look(board.render), game.isShown]).toEqual([solved, false]);
});

test("a solved level fades out, and the next one fades in", async () => {
  const { engine, game, see } = await open("11223,11223,44553,66778,99778");
  const [, board] = game.layers;
  const solved = engine.level;
  const seen: { isSolved: boolean; opacity: number }[] = [];
  const look = () => {
    let opacity = 0;
    board.render(
      fakeCanvas({
        set globalAlpha(value: number) {
          opacity = value;
        },
      }),
    );
    seen.push({ isSolved: game.objects?.scene.level === solved, opacity });
  };
  engine.start(read("11122,11122,33222,33444,33444"));
  await vi.waitFor(
    () => {
      see(1);
      look();
      expect(seen.at(-1)).toEqual({ isSolved: false, opacity: 1 });
    },
    { interval: 1 },
  );
  const steps = seen.slice(1).map(({ opacity }, index) => Math.abs(opacity - (seen[index]?.opacity ?? 0)));
  expect(Math.max(...steps)).toBeLessThan(0.2);
  expect(seen.findLast(({ isSolved }) => isSolved)?.opacity).toBeCloseTo(0);
});

test("the picture of a solved level has the final colour, however far the wave on the board has come", async () => {
  const { engine, game, see } = await open("jigsaw_1");
  see(30);
  const preview = () => look((canvas) => game.objects?.preview.render(canvas)).colours;
  for (const piece of engine.pieces) engine.drop(piece, piece.target);
  see(2);
  const [, , pieces] = game.layers;
  expect(look(pieces.render).colours).toBeGreaterThan(1);
  expect(preview()).toBe(1);
  game.resize({ width: 390, height: 700 }, { top: 0, bottom: 0 });
  await vi.waitFor(() => expect(game.objects?.scene.layout.cellWidth).toBeLessThan(36));
  expect(preview()).toBe(1);
});
