import { expect, test, vi } from "vitest";
import { fakeCanvas } from "../../../tests/support/fake-canvas";
import { holdFrames, passFrames } from "../../../tests/support/frames";
import { seededRandom } from "../../base/random";
import { FrameLoop } from "../../canvas/frame-loop";
import type { GameButton } from "../../canvas/game-button";
import { centreOf, type Rect } from "../../canvas/geometry";
import { LayerView } from "../../canvas/layer-view";
import { freeProps } from "../../config/records/game-property-config";
import { normal } from "../../skins/themes/normal";
import { GameEngine } from "../engine/game-engine";
import type { HolderRules } from "../engine/holder-rules";
import { CandidateData } from "../rules/candidate-data";
import { emptyGame } from "../rules/game-data";
import { measureLayout } from "./game-layout";
import { PuzzleGame } from "./puzzle-game";
import { traySlots } from "./tray/tray-slots";

Object.assign(document.fonts, { load: async () => [] });

const size = { width: 390, height: 844 };
const insets = { top: 0, bottom: 0 };
const layout = measureLayout(size, { insets, hasPropRow: false });
const { slots } = traySlots(layout);

/** A game in a skin of one colour, in which equal pieces share one shape. */
async function openGame() {
  holdFrames();
  const shape = CandidateData.fromString("1,1");
  const holder: HolderRules = { price: 0, status: () => "free", onMoveIn: () => 0 };
  const engine = new GameEngine(
    {},
    {
      dealer: {
        stageAmount: 0,
        restoreFromCache() {},
        deal: () => ({ shapes: [shape, shape, shape] }) as never,
      },
      purse: { coins: { balance: 0, buy: async () => true }, props: { rotate: 0, refresh: 9 } as never },
      tuning: { getProgress: () => 1, prices: () => freeProps, nextStyle: () => 0 },
      holder,
      reportError() {},
    },
  );
  engine.start(emptyGame);
  const game = new PuzzleGame(
    engine,
    { holder },
    {},
    { hasPropRow: false, create: () => ({ praise: { showDrop() {}, render() {} } }) },
    {
      pictures: { get: (path: string) => path, preCache: async () => {}, preCacheList: async () => {} },
      themes: { gameTheme: normal },
      sounds: { playOnMotionDown() {} },
      random: seededRandom(1),
    } as never,
  );
  /** The blocks on each canvas, as last drawn. */
  const canvases = game.layers.map((layer) => {
    const blocks: number[] = [];
    const context = fakeCanvas({
      clearRect: () => blocks.splice(0),
      drawImage: (picture: string, left: number) =>
        picture.includes("theme_block_normal") && blocks.push(left),
    });
    const canvas = Object.assign(new EventTarget(), { style: { transform: "" }, getContext: () => context });
    const view = new LayerView(canvas as unknown as HTMLCanvasElement, layer, (error) => {
      throw error;
    });
    return { blocks, canvas, view };
  });
  new FrameLoop(canvases.map(({ view }) => view));
  game.resize(size, insets);
  await vi.waitFor(() => expect(game.objects).toBeDefined());
  passFrames(60);
  return {
    engine,
    game,
    /** How many blocks the player sees on the whole screen. */
    blocks: () =>
      canvases
        .filter(({ canvas }) => !canvas.style.transform.includes("scale(0)"))
        .reduce((sum, { blocks }) => sum + blocks.length, 0),
    /** The positions of pieces that are moving over the others. */
    flights: () =>
      canvases.map(({ canvas }) => canvas.style.transform).filter((way) => way && !way.includes("scale(0)")),
  };
}

test("a parked piece is visible in every frame while it moves, and a new tray doesn't fly in", async () => {
  const { engine, game, blocks, flights } = await openGame();
  expect(blocks()).toBe(6);
  game.onPanStart(centreOf(slots[0]));
  game.onPanUpdate(centreOf(slots[3]));
  passFrames(20);
  game.onPanEnd();
  expect(engine.held?.used).toBe(false);
  const seen = Array.from({ length: 30 }, () => {
    passFrames(1);
    return blocks();
  });
  expect(new Set(seen)).toEqual(new Set([6]));

  engine.useRefreshProperty();
  passFrames(1);
  expect(flights()).toEqual([]);
  passFrames(60);
  expect(blocks()).toBe(8);
});

test("a dropped piece lands once, whether in the next frame or through a button's tap before that", async () => {
  const { engine, game, blocks } = await openGame();
  const tap = vi.fn();
  for (const [slot, framesUntilTap] of [10, 0].entries()) {
    game.onPanStart(centreOf(slots[slot] as Rect));
    game.onPanUpdate(centreOf(layout.boardRect));
    passFrames(10);
    game.onPanUpdate({ x: 80, y: centreOf(layout.boardRect).y + 100 * slot });
    passFrames(10);
    game.onPanEnd();
    passFrames(framesUntilTap);
    game.tapButton({ onTap: tap } as unknown as GameButton);
    passFrames(30);
    expect([engine.step, tap.mock.calls.length, blocks()]).toEqual([slot + 1, slot + 1, 6]);
  }
});
