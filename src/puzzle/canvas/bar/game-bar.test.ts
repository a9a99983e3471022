import { expect, test } from "vitest";
import { writtenTexts } from "../../../../tests/support/written-texts";
import { colorful } from "../../../skins/themes/colorful";
import type { GameScreen } from "../game-screen";
import type { Scene } from "../scene";
import { measureBar } from "./bar-measure";
import { Score } from "./score-panel";

test("coins, tasks and menu share the bar's right side, the score and its round have the rest", () => {
  const bar = measureBar({ left: 10, top: 40, width: 400, height: 90 });
  expect(bar.coin).toEqual({ left: 324.5, top: 48.5, width: 77, height: 32.5 });
  expect(bar.task).toEqual({ left: 324.5, top: 86, width: 36.5, height: 34.5 });
  expect(bar.menu).toEqual({ ...bar.task, left: 365 });
  expect(bar.score).toEqual({ left: 18.5, top: 48.5, width: 296, height: 0.7 * 76 });
  expect(bar.progress.top).toBeCloseTo(104.7);
  expect(bar.progress.top + bar.progress.height).toBeCloseTo(124.5);
});

const month = { title: "THIS MONTH", score: 3000 };

test.each<[number, GameScreen["bestToBeat"], string[]]>([
  [0, undefined, ["--", "--", "0"]],
  [1500, month, ["THIS MONTH", "3000", "1500"]],
  [6000, undefined, ["BEST", "6000", "6000"]],
])("a score of %i stands beside the best to beat", (score, bestToBeat, texts) => {
  const engine = { score, scoreMultiple: 3 };
  const scene = { engine, screen: { bestToBeat }, theme: colorful } as unknown as Scene;
  const place = { left: 0, top: 0, width: 296, height: 53 };
  const panel = new Score(scene, place, { completedRound: undefined });
  expect(writtenTexts((canvas) => panel.render(canvas))).toEqual([...texts, "SCORE", "x3"]);
});
