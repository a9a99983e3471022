/*
 * Plays small animations on fake canvases that record fills and copied pictures instead of drawing
 * them. Visible canvases have their own lists, while everything drawn on a canvas made by the
 * document goes to one shared list, which is emptied before each test. This shows what is drawn
 * once in advance and what in each frame. The last tests cover loading through the cache and the
 * contents of the packaged files.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Lottie } from "./lottie";
import { LottieCache } from "./lottie-cache";
import type { LottieFile } from "./lottie-format";

const unseen: unknown[] = [];

beforeEach(() => {
  unseen.length = 0;
  vi.stubGlobal(
    "Path2D",
    class {
      /**
       * Paths can stay empty, because the fake canvas records only the style and opacity of a
       * fill.
       */
      roundRect() {}
    },
  );
  // Collects what is drawn outside the visible canvas.
  vi.stubGlobal("document", {
    // The sheet of stamps listens for an event, so the fake canvas must be an event target.
    createElement: () => Object.assign(new EventTarget(), { getContext: () => canvasWith([], unseen) }),
  });
});

afterEach(() => vi.unstubAllGlobals());

/** A canvas that records the saved opacities and what it is filled with. */
function canvasWith(states: number[], filled: unknown[]) {
  const canvas = {
    globalAlpha: 0.8,
    fillStyle: "",
    save: () => states.push(canvas.globalAlpha),
    // A restore without a matching save gives NaN, which fails the comparison of opacities.
    restore: () => {
      canvas.globalAlpha = states.pop() ?? Number.NaN;
    },
    translate() {},
    transform() {},
    setTransform() {},
    scale() {},
    fill: () => filled.push([canvas.fillStyle, canvas.globalAlpha]),
    // The first four numbers are the place on the sheet. Only the target rectangle and the opacity
    // are kept.
    drawImage: (_: unknown, ...place: number[]) => filled.push([...place.slice(4), canvas.globalAlpha]),
  };
  return canvas;
}

const colour = (red: number) => ({ k: [red, 0, 0] });
const square = { ty: "rc" as const, p: { k: [0, 0] }, s: { k: [10, 10] }, r: { k: 0 } };
const file: LottieFile = {
  w: 100,
  h: 100,
  fr: 50,
  ip: 0,
  op: 100,
  layers: [
    {
      ip: 0,
      op: 100,
      ks: { p: { k: [0, 0] }, o: { k: 50 } },
      shapes: [
        { ty: "gr", it: [square, { ty: "fl", c: colour(1), o: { k: 50 } }] },
        { ty: "gr", it: [square, { ty: "fl", c: colour(0), o: { k: 100 } }] },
      ],
    },
  ],
};

test("the first items of a file are drawn last, opacities multiply, and the canvas keeps its state", async () => {
  const states: number[] = [];
  const filled: unknown[] = [];
  const canvas = canvasWith(states, filled);
  const animation = await Lottie.read(file);
  animation.draw(
    canvas as unknown as CanvasRenderingContext2D,
    { left: 0, top: 0, width: 50, height: 50 },
    1,
  );

  expect(animation.seconds).toBe(2);
  // The canvas starts at 0.8 and the layer has 50 per cent. The black square is opaque, so 0.8 *
  // 0.5 = 0.4; the red one halves that to 0.2.
  expect(filled).toEqual([
    ["rgb(0 0 0 / 1)", 0.4],
    ["rgb(255 0 0 / 1)", 0.2],
  ]);
  // An empty list means that every save was followed by a restore.
  expect([states, canvas.globalAlpha]).toEqual([[], 0.8]);
});

test("a part that only moves as a whole is drawn once, and then copied as one picture in each frame", async () => {
  const turned = { ty: "tr" as const, p: { k: [100, 0] }, r: { k: 90 } };
  // Longer than it is high, so that the quarter turn below changes its bounding box from 20 by 10
  // to 10 by 20.
  const long = { ...square, s: { k: [20, 10] } };
  const moving = {
    ty: "tr" as const,
    p: {
      k: [
        { t: 0, s: [0, 0] },
        { t: 100, s: [50, 0] },
      ],
    },
  };
  const paint = { ty: "fl" as const, c: colour(1), o: { k: 100 } };
  const pieces = [
    { ty: "gr" as const, it: [square, paint] },
    { ty: "gr" as const, it: [long, paint, turned] },
  ];
  const [layer] = file.layers;
  const shapes = [{ ty: "gr" as const, it: [...pieces, moving] }];
  const animation = await Lottie.read({ ...file, layers: layer ? [{ ...layer, shapes }] : [] });
  // Both pieces were printed on the sheet while the file was read, at full opacity: the layer's 50
  // per cent is applied only when the sheet is copied.
  expect(unseen.splice(0, 2)).toEqual([
    ["rgb(255 0 0 / 1)", 1],
    ["rgb(255 0 0 / 1)", 1],
  ]);

  const filled: unknown[] = [];
  const canvas = canvasWith([], filled) as unknown as CanvasRenderingContext2D;
  // The square covers -5 to 5, and the turned piece 95 to 105 across and -10 to 10 down. The fake
  // canvas ignores transforms, so the movement doesn't show in these numbers.
  animation.draw(canvas, { left: 0, top: 0, width: 100, height: 100 }, 0.5);
  // From the left edge of one piece to the right edge of the other, with a margin of one unit.
  expect(filled).toEqual([[-6, -11, 112, 22, 0.4]]);
});

test("an animation that can't be loaded is reported, breaks nothing, and can be requested again later", async () => {
  vi.useFakeTimers();
  // One failure and one success. A third request would get no response at all.
  const answers = [new Response("", { status: 404 }), new Response(JSON.stringify(file))];
  vi.stubGlobal("fetch", async () => answers.shift());
  const reportError = vi.fn();
  const cache = new LottieCache(reportError);

  expect(await cache.preCache("a.json")).toBeUndefined();
  expect(reportError).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(3000);
  vi.useRealTimers();
  // Only one answer is left, so two requests at the same time must share it.
  const [first, second] = await Promise.all([cache.preCache("a.json"), cache.preCache("a.json")]);
  expect(first).toBeInstanceOf(Lottie);
  expect([second, cache.get("a.json")]).toEqual([first, first]);
});

test("every packaged animation uses only what the player can draw", () => {
  const drawn = new Set(["gr", "tr", "sh", "el", "rc", "fl", "gf", "st", "gs", "tm"]);
  const folder = "public/assets/lottie";
  const files = readdirSync(folder, { recursive: true, encoding: "utf8" }).filter((name) =>
    name.endsWith(".json"),
  );
  for (const name of files) {
    const unknown = new Set<unknown>();
    // The reviver sees every value at any depth, which finds unknown types in nested groups too.
    // The types of layers are numbers and are checked separately below.
    const { layers } = JSON.parse(readFileSync(join(folder, name), "utf8"), (key, value) => {
      if (key === "ty" && typeof value === "string" && !drawn.has(value)) unknown.add(value);
      return value;
    });
    // The name is included so that a failure tells which file has which unknown types.
    expect([name, ...unknown]).toEqual([name]);
    expect(layers.every((layer: { ty: number }) => layer.ty === 4)).toBe(true);
  }
});
