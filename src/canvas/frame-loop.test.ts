import { autorun, observable, runInAction } from "mobx";
import { afterEach, expect, test, vi } from "vitest";
import { fakeCanvas } from "../../tests/support/fake-canvas";
import { asksForFrames, holdFrames, passFrames } from "../../tests/support/frames";
import { CachedDrawing } from "./cached-drawing";
import { FrameLoop } from "./frame-loop";
import { GameAnimation } from "./game-animation";
import { LayerView } from "./layer-view";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

afterEach(() => vi.unstubAllGlobals());

/** Two layers on top of each other. */
function open() {
  holdFrames();
  passFrames(1);
  vi.stubGlobal("window", { devicePixelRatio: 2 });

  const drawn: string[] = [];
  const errors: unknown[] = [];
  const score = observable.box(0);
  const [below, above] = [new Stage({} as Pictures), new Stage({} as Pictures)];
  const canvas = Object.assign(new EventTarget(), {
    getContext: () => fakeCanvas({}),
  }) as unknown as HTMLCanvasElement;
  const layers = [
    { stage: below, render: () => drawn.push(`score ${score.get()}`) },
    { stage: above, render: () => drawn.push("above") },
  ];
  const loop = new FrameLoop(layers.map((layer) => new LayerView(canvas, layer, (e) => errors.push(e))));
  /** Returns what is drawn in the next frame; empty if none was requested. */
  const frame = (milliseconds?: number): string[] => {
    passFrames(1, milliseconds);
    return drawn.splice(0);
  };
  return { loop, canvas, below, above, score, errors, frame, isAsleep: () => !asksForFrames() };
}

test("each layer is drawn when something on it has changed, and a canvas at rest requests no frames", () => {
  const { score, above, frame, isAsleep } = open();
  expect(frame()).toEqual(["score 0", "above"]);
  expect(isAsleep()).toBe(true);
  above.invalidate();
  expect(frame()).toEqual(["above"]);
  runInAction(() => score.set(5));
  expect(frame()).toEqual(["score 5"]);
  expect(isAsleep()).toBe(true);
});

test("pictures that a phone has lost are redrawn", () => {
  const { canvas, frame } = open();
  frame();
  canvas.dispatchEvent(new Event("contextrestored"));
  expect(frame()).toEqual(["score 0", "above"]);

  const picture = document.createElement("canvas");
  vi.spyOn(document, "createElement").mockReturnValueOnce(picture);
  const draw = vi.fn();
  const still = new CachedDrawing({ left: 0, top: 0, width: 10, height: 10 }, draw);
  const stop = autorun(() => still.render(fakeCanvas({})));
  picture.dispatchEvent(new Event("contextrestored"));
  expect(draw).toHaveBeenCalledTimes(2);
  stop();
});

test("if one layer changes another, the change shows in the same frame", () => {
  const { below, above, frame } = open();
  frame();
  new GameAnimation(above, 0.02, { onFinish: () => below.invalidate() }).startAnimation();
  expect(frame()).toEqual(["above"]);
  expect(frame()).toEqual(["score 0", "above"]);
});

test("time stops while the app is in the background, and after a pause animations continue in small steps", () => {
  const { loop, above, frame, isAsleep } = open();
  const seen: number[] = [];
  new GameAnimation(above, 1, { onUpdate: (value) => seen.push(value) }).startAnimation();
  frame();
  frame(50);
  loop.pause();
  above.invalidate();
  frame(10);
  expect(isAsleep()).toBe(true);
  loop.resume();
  frame(60_000);
  frame(30_000);
  expect(seen.map((value) => value.toFixed(3))).toEqual(["0.000", "0.017", "0.067", "0.083", "0.183"]);
});

test("an error costs one frame of one layer", () => {
  const { above, errors, frame } = open();
  frame();
  above.start({
    running: true,
    update: () => {
      throw new Error("broken");
    },
  });
  expect(frame()).toEqual(["above"]);
  expect(errors).toHaveLength(1);
  above.invalidate();
  expect(frame()).toEqual(["above"]);
  expect(errors).toHaveLength(1);
});
