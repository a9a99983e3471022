/*
 * Checks the game bar's layout, the numbers in its score panel and the chest on its progress bar
 * without a real canvas. Fake canvases record what is drawn, and two helpers turn the drawn digits
 * back into numbers or into their left and right ends. Time moves only through stage.update, so
 * each test decides which moments of an animation it sees. Rendering also matters for the state:
 * the panel notices a new score only when it draws.
 */
import { expect, test } from "vitest";
import { fakeCanvas, ruler } from "../../../../tests/support/fake-canvas";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import { writtenTexts } from "../../../../tests/support/written-texts";
import type { Pictures } from "../../../canvas/pictures";
import { Stage } from "../../../canvas/stage";
import { colorful } from "../../../skins/themes/colorful";
import type { GameScreen } from "../game-screen";
import type { Scene } from "../scene";
import { measureBar } from "./bar-measure";
import { RoundProgressBar } from "./round-progress-bar";
import { Score } from "./score-panel";

test("coins, tasks and menu share the bar's right side; the score and its round have the rest", () => {
  // The bar is first inset by 5.5 on each side, to 389 by 79 starting at 15.5, 45.5. A small
  // button is then (79 - 10) / 2 = 34.5 high and 36.5 wide, and two of them with a gap of 4 make
  // the column of 77.
  const bar = measureBar({ left: 10, top: 40, width: 400, height: 90 });
  expect(bar.coin).toEqual({ left: 324.5, top: 48.5, width: 77, height: 32.5 });
  expect(bar.task).toEqual({ left: 324.5, top: 86, width: 36.5, height: 34.5 });
  expect(bar.menu).toEqual({ ...bar.task, left: 365 });
  expect(bar.score).toEqual({ left: 18.5, top: 48.5, width: 296, height: 0.7 * 76 });
  // 48.5 + 53.2 + 3, compared loosely because of floating-point rounding.
  expect(bar.progress.top).toBeCloseTo(104.7);
  expect(bar.progress.top + bar.progress.height).toBeCloseTo(124.5);
});

const { score: scorePlace } = measureBar(phoneLayout.barRect);
const month = { title: "THIS MONTH", score: 3000 };

test.each<[name: string, score: number, screen: GameScreen, texts: string[]]>([
  ["a first game shows only its score", 40, {}, ["SCORE", "x3", "40"]],
  [
    "a score is shown next to the best to beat",
    1500,
    { bestToBeat: month },
    ["THIS MONTH", "SCORE", "x3", "3000", "1500"],
  ],
  [
    "a score that has beaten every best is the best",
    6000,
    { beatenBest: "total" },
    ["BEST", "SCORE", "x3", "6000", "6000"],
  ],
])("%s", (_, score, screen, texts) => {
  // The background gives the titles and the multiplier, the score gives the numbers, best first.
  // In the last case the best has no score of its own, so the panel shows the current one twice.
  const { panel } = show({ score, screen });
  expect(writtenTexts((canvas) => panel.renderBackground(canvas)).concat(writtenScore(panel))).toEqual(texts);
});

test("a score counts up to its new value, and a new game's score shows at once", () => {
  const { panel, engine, stage } = show({ score: 100, screen: {} });
  engine.score = 160;
  // Each number is read before time moves on, so the readings are at 0, 0.1 and so on up to 0.5.
  // Counting takes 0.45, so the sixth is the final score.
  const seen = Array.from({ length: 6 }, () => {
    const [text] = writtenScore(panel);
    stage.update(0.1);
    return Number(text);
  });
  expect(seen[0]).toBe(100);
  expect(seen).toEqual(seen.toSorted((a, b) => a - b));
  expect(seen[5]).toBe(160);
  // A lower score cancels the counting, so no time has to pass here.
  engine.score = 0;
  expect(writtenScore(panel)).toEqual(["0"]);
});

test("a score that passes the last best takes the best along, and never back", () => {
  const screen: { bestToBeat?: typeof month; beatenBest?: "total" } = {
    bestToBeat: { ...month, score: 120 },
  };
  const { panel, engine, stage } = show({ score: 100, screen });
  // This draw is needed: it makes the panel remember 120 as the best, which it then never goes
  // below.
  expect(writtenScore(panel)).toEqual(["120", "100"]);
  // The panel reads this same object at each draw, so it must be changed in place.
  Object.assign(screen, { bestToBeat: undefined, beatenBest: "total" });
  engine.score = 160;
  const seen = Array.from({ length: 30 }, () => {
    stage.update(0.02);
    return writtenScore(panel).map(Number) as [best: number, score: number];
  });
  // While the score counts from 100 to 120 the best stays at 120, and from there both rise
  // together to 160.
  for (const [best, score] of seen) expect(best).toBe(Math.max(120, score));
  expect(seen.at(-1)).toEqual([160, 160]);
});

test.each([99_980, 999_980])("a growing score of %i doesn't touch the best or the panel's edge", (score) => {
  const { widthOf } = ruler;
  // Wide digits make six of them 114 across, so the panel has to limit how far the score swells
  // while it counts.
  ruler.widthOf = (text) => 19 * text.length;
  const { panel, engine, stage } = show({ score, screen: { bestToBeat: { ...month, score: 999_999 } } });
  engine.score += 10;
  const seen = Array.from({ length: 30 }, () => {
    stage.update(0.02);
    const [best, value] = writtenSpans(panel);
    return { gap: (value?.left ?? 0) - (best?.right ?? 0), right: value?.right ?? 0 };
  });
  // Other tests share the ruler, so it is put back before an expectation can fail.
  ruler.widthOf = widthOf;
  expect(Math.min(...seen.map(({ gap }) => gap))).toBeGreaterThan(2);
  expect(Math.max(...seen.map(({ right }) => right))).toBeLessThan(scorePlace.left + scorePlace.width - 2);
});

test("the round's chest is missing from the bar while the player opens it", () => {
  // Each picture is its own path, so the canvas below can tell the chest from the dividers.
  const stage = new Stage({ get: (path: string) => path } as unknown as Pictures);
  const scene = { engine: { round: 1, roundProgress: 1.5 }, stage, theme: colorful } as unknown as Scene;
  const slot = { left: 0, top: 0, width: 296, height: 20 };
  const bar = new RoundProgressBar(scene, slot, { completedRound: undefined });
  const hasChest = () => {
    const drawn: string[] = [];
    bar.renderProgress(fakeCanvas({ drawImage: (path: string) => drawn.push(path) }));
    return drawn.some((path) => path.includes("reward_box"));
  };
  // One bar goes through all three states, which also shows that the chest comes back.
  const seen = [true, false, true].map((isOnBar) => {
    bar.showRewardBox(isOnBar);
    return hasChest();
  });
  expect(seen).toEqual([true, false, true]);
});

/**
 * The engine is the same object that the panel reads, so a test changes the score by assigning to
 * it.
 */
function show({ score, screen }: { score: number; screen: GameScreen }) {
  const engine = { score, scoreMultiple: 3 };
  const stage = new Stage({} as Pictures);
  const scene = { engine, screen, stage, theme: colorful } as unknown as Scene;
  return { engine, stage, panel: new Score(scene, scorePlace, { completedRound: undefined }) };
}

/** The digits of each number are parts of its own picture. */
function writtenScore(panel: Score): string[] {
  const numbers = new Map<unknown, string>();
  // A digit's offset in its picture divided by its width is the digit itself: 4 widths in is a 4.
  // The best and the score have separate pictures, so their digits don't mix, and the map keeps
  // the order of drawing.
  const drawImage = (picture: unknown, left: number, _: number, width: number) =>
    numbers.set(picture, `${numbers.get(picture) ?? ""}${left / width}`);
  panel.renderScore(fakeCanvas({ drawImage }));
  return [...numbers.values()];
}

/** The left and right end of each number. */
function writtenSpans(panel: Score): { left: number; right: number }[] {
  const middles = new Map<unknown, number[]>();
  panel.renderScore(
    fakeCanvas({
      // In the long form of drawImage four source values follow the picture, then the target's
      // left, top, width and height. Only the target's left and width are used.
      drawImage(picture: unknown, ...[, , , , left = 0, , width = 0]: number[]) {
        middles.set(picture, [...(middles.get(picture) ?? []), left + width / 2]);
      },
    }),
  );
  // Half the distance between the first two middles is half a digit's room. Middles at 10, 30 and
  // 50 give a number from 0 to 60. This needs evenly spaced digits, and at least two of them.
  return [...middles.values()].map(([first = 0, second = 0, ...others]) => {
    const half = (second - first) / 2;
    return { left: first - half, right: (others.at(-1) ?? second) + half };
  });
}
