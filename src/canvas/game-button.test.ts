import { expect, test } from "vitest";
import { fakeCanvas } from "../../tests/support/fake-canvas";
import { GameButton } from "./game-button";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

class PlainButton extends GameButton {
  readonly name = "Plain";

  protected draw(): void {}
}

test("a button is smaller from the first frame under the finger, and springs back to its size", () => {
  const stage = new Stage({} as Pictures);
  const button = new PlainButton(stage, { left: 0, top: 0, width: 50, height: 50 }, () => {});
  const sizeAfter = (seconds: number) => {
    let size = 0;
    stage.update(seconds);
    button.render(
      fakeCanvas({
        scale: (scale: number) => {
          size = scale;
        },
      }),
    );
    return size;
  };
  button.press(true);
  expect(sizeAfter(1 / 60)).toBeLessThan(0.96);
  expect(sizeAfter(1)).toBe(0.9);
  button.press(false);
  expect(sizeAfter(0.05)).toBeGreaterThan(1);
  expect(sizeAfter(1)).toBe(1);
  expect(stage.resting).toBe(true);
});
