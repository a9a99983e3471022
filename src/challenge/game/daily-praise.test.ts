import { expect, test } from "vitest";
import "../../../tests/support/fake-canvas";
import { ManualClock } from "../../../tests/support/manual-clock";
import { phoneLayout } from "../../../tests/support/phone-layout";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { VibrateUtil } from "../../feedback/vibrate-util";
import { ItemCounter } from "../../puzzle/canvas/praise/item-counter";
import type { Scene } from "../../puzzle/canvas/scene";
import { BlockData } from "../../puzzle/rules/block-data";
import { emptyBoard } from "../../puzzle/rules/board-cells";
import { CandidateData } from "../../puzzle/rules/candidate-data";
import { MatchedData } from "../../puzzle/rules/matched-data";
import { WipedData } from "../../puzzle/rules/wiped-data";
import { DailyPraise } from "./daily-praise";

test.each([
  [0, []],
  [1, ["peek"]],
  [3, ["cancelled"]],
])("the phone vibrates when %i collected items reach the bar", (items, expected) => {
  const clock = new ManualClock();
  const felt: string[] = [];
  const vibrate = async (type: string) => void felt.push(type);
  const scene = {
    stage: new Stage({} as Pictures),
    layout: phoneLayout,
    screen: { isCelebrating: true },
    sounds: { playOnScoreAudio1() {} },
    vibration: new VibrateUtil({ isEnabledVibrationEffects: true }, vibrate, () => {}),
  } as unknown as Scene;
  const animations = { preCacheList: async () => {}, get: () => undefined };
  const bar = { items: new ItemCounter(scene.stage, phoneLayout.barRect, () => 0) };
  new DailyPraise(scene, { animations, clock }, () => false, bar).showDrop({
    before: emptyBoard.map((cell, index) => (index < items ? BlockData.collection(1, 1) : cell)),
    matched: new MatchedData(CandidateData.fromString("1"), 0, 9, true),
    wiped: new WipedData(new Set([0]), new Set()),
    combo: 1,
    points: 0,
  });
  clock.wind(699);
  expect(felt).toEqual([]);
  clock.wind(1);
  expect(felt).toEqual(expected);
});
