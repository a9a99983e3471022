/*
 * Runs the hand frame by frame, 60 to a second, and checks where the dragged object was last
 * drawn. All calls share one hand and stage, so time adds up between them.
 */
import { expect, test } from "vitest";
import { fakeCanvas } from "../../tests/support/fake-canvas";
import type { Point } from "./geometry";
import { GlidingHand } from "./gliding-hand";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

test("another object in the same place is shown being dragged to its own target", () => {
  const stage = new Stage({ get: () => undefined } as unknown as Pictures);
  const hand = new GlidingHand(stage);
  const placeAfter = (seconds: number, to: Point) => {
    let place: Point | undefined;
    for (let frame = 0; frame < 60 * seconds; frame++) {
      hand.show({ x: 0, y: 100 }, to, (_, finger) => {
        place = finger;
      });
      hand.render(fakeCanvas({}));
      stage.update(1 / 60);
    }
    return place;
  };
  const [first, second] = [
    { x: 50, y: 0 },
    { x: 90, y: 20 },
  ];
  expect(placeAfter(1.8, first)).toEqual(first);
  // The new target restarts the round of 2: 0.5 is a share of 0.25, before the hand has appeared
  // at 0.3.
  expect(placeAfter(0.5, second)).toBeUndefined();
  expect(placeAfter(1.3, second)).toEqual(second);
});
