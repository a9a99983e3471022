import { expect, test, vi } from "vitest";
import { fakeCanvas } from "../../../tests/support/fake-canvas";
import { ManualClock } from "../../../tests/support/manual-clock";
import type { Pictures } from "../../canvas/pictures";
import { CasualGameEngine } from "../engine/casual-game-engine";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { levelById } from "../rules/casual-levels";
import { CasualGame } from "./casual-game";

Object.assign(document.fonts, { load: async () => [] });

/** A level on its canvas, with the first of its pieces in the board's corner and a finger on that. */
async function sitDown() {
  const engine = new CasualGameEngine({}, () => 1);
  const [random, configOf, reportError] = [() => 0.99, () => undefined as never, () => {}];
  engine.start(levelById("11223,11223,44553,66778,99778", { configOf, random, reportError }));
  const playOnMotionDown = vi.fn();
  const game = new CasualGame(
    engine,
    {},
    {
      pictures: { get: () => undefined, preCacheList: async () => {} } as unknown as Pictures,
      loadPicture: async () => undefined,
      sounds: { playOnMotionDown } as never,
      vibration: {} as never,
      clock: new ManualClock(),
    },
  );
  const [, , , hand] = game.layers;
  const canvas = { style: { transform: "" } };
  hand.onShow?.(canvas as HTMLCanvasElement);
  game.resize({ width: 390, height: 844 }, { top: 0, bottom: 0 });
  await vi.waitFor(() => expect(game.isShown).toBe(true));

  const see = (frames: number) => {
    for (let frame = 0; frame < frames; frame++) {
      for (const { stage } of game.layers) stage.update(1 / 60);
      for (const layer of game.layers) if (!layer.stage.isHeld) layer.render(fakeCanvas({}));
    }
  };
  const [piece] = engine.pieces as [JigsawPiece];
  engine.drop(piece, { row: 0, col: 0 });
  see(30);
  const { left, top } = game.boardRect;
  const touch = () => game.onPanStart({ x: left + 20, y: top + 20 });
  const isInHand = () => !canvas.style.transform.includes("scale(0)");
  return { engine, game, see, touch, isInHand, playOnMotionDown };
}

test("a piece that was only tapped leaves no copy over the board", async () => {
  const { game, see, touch, isInHand } = await sitDown();
  touch();
  see(1);
  expect(isInHand()).toBe(true);
  game.onPanEnd();
  see(30);
  expect(isInHand()).toBe(false);
});

test.each([0, 1, 2])(
  "a piece that is touched again %i frames after it was let go stays in hand",
  async (frames) => {
    const { game, see, touch, isInHand } = await sitDown();
    touch();
    see(1);
    game.onPanEnd();
    see(frames);
    touch();
    see(30);
    expect(isInHand()).toBe(true);
  },
);

test("a piece that a hint sets lands with the sound of a drop", async () => {
  const { engine, see, playOnMotionDown } = await sitDown();
  playOnMotionDown.mockClear();
  engine.hint();
  see(30);
  expect(playOnMotionDown).toHaveBeenCalledOnce();
});
