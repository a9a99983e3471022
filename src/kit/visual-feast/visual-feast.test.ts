import { expect, test } from "vitest";
import { fakeCanvas } from "../../../tests/support/fake-canvas";
import { linear } from "../../base/easing";
import { seededRandom } from "../../base/random";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { pointOnPath } from "./coin";
import { CoinFlight } from "./coin-flight";
import { VisualFeastAnimation } from "./visual-feast-animation";

/** The value reported by each step, or `undefined` if there is none. */
function play(options: ConstructorParameters<typeof VisualFeastAnimation>[0], steps: readonly number[]) {
  let reported: number | undefined;
  const animation = new VisualFeastAnimation({
    curve: linear,
    ...options,
    onUpdate: (value) => {
      reported = value;
    },
  });
  const reports = steps.map((seconds) => {
    reported = undefined;
    animation.update(seconds);
    return reported;
  });
  return { reports, animation };
}

test("a value runs to its end and back, and is reported once more at its end", () => {
  const { reports, animation } = play({ duration: 250, from: 10, to: 20, repeat: 1 }, [
    0,
    ...Array(8).fill(0.1),
  ]);
  expect(reports).toEqual([10, 14, 18, 20, undefined, 16, 12, 10, 20]);
  expect(animation.running).toBe(false);
});

test("fractions of milliseconds are dropped, and the first step after a delay only counts the rest", () => {
  expect(play({ duration: 100, to: 100 }, [0, 0.0167, 0.0167]).reports).toEqual([0, 16, 32]);
  expect(play({ duration: 100, to: 100, delayed: 100 }, [0.06, 0.06]).reports).toEqual([undefined, 20]);
});

test("coins draw back, overshoot their target and swing into it", () => {
  const at = (share: number) => {
    const { x, y } = pointOnPath({ x: 50, y: 600 }, { x: 300, y: 40 }, share);
    return [Math.round(x), Math.round(y)];
  };
  expect([0, 0.25, 0.5, 0.75, 1].map(at)).toEqual([
    [50, 600],
    [75, 481],
    [175, 320],
    [275, 159],
    [300, 40],
  ]);
});

test.each([
  { n: 0, longest: 0 },
  { n: 1, longest: 748 },
  { n: 25, longest: 1948 },
])("$n coins have landed after $longest ms, and leave nothing behind", async ({ n, longest }) => {
  const stage = new Stage({} as Pictures);
  const drawn: number[][] = [];
  const canvas = fakeCanvas({ drawImage: (_: unknown, ...place: number[]) => drawn.push(place) });
  const target = { left: 300, top: 20, width: 60, height: 30 };
  const flight = new CoinFlight(
    stage,
    { image: {} as CanvasImageSource, n, from: { corner: { x: 100, y: 200 } }, target },
    seededRandom(3),
  );
  stage.update(0);
  flight.render(canvas);
  for (let passed = 0; passed < longest + 80; passed += 20) stage.update(0.02);
  expect(stage.resting).toBe(true);
  await flight.landed;
  drawn.length = 0;
  flight.render(canvas);
  expect(drawn).toEqual([]);
});
