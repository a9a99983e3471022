import { expect, test } from "vitest";
import { GameButton, GameButtons } from "./game-button";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

class PlainButton extends GameButton {
  protected draw(): void {}
}

test("a button stays pressed for a moment, and until what it opens is there", async () => {
  const stage = new Stage({} as Pictures);
  let come = () => {};
  const answers = [
    undefined,
    new Promise<void>((resolve) => {
      come = resolve;
    }),
  ];
  const button = new PlainButton({ left: 0, top: 0, width: 50, height: 50 }, () => answers.shift());
  const buttons = new GameButtons(stage, [button]);
  const pressedAfter = async (seconds: number) => {
    stage.update(seconds);
    await new Promise((resolve) => setTimeout(resolve));
    return button.pressed;
  };
  buttons.tap({ x: 25, y: 25 });
  expect([await pressedAfter(0.05), await pressedAfter(0.06)]).toEqual([true, false]);
  buttons.tap({ x: 25, y: 25 });
  expect(await pressedAfter(1)).toBe(true);
  come();
  expect(await pressedAfter(0)).toBe(false);
});
