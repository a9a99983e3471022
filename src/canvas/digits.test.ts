import { expect, test } from "vitest";
import { fakeCanvas } from "../../tests/support/fake-canvas";
import { CustomTextConfig } from "./custom-text-config";
import { Digits } from "./digits";

test("a number stays the same when the page is zoomed", () => {
  const digits = new Digits(new CustomTextConfig({ colour: 0, fontSize: 20 }));
  const stamped = () => {
    const places: number[] = [];
    const drawImage = (_: unknown, left: number) => places.push(left);
    digits.render(fakeCanvas({ drawImage }), 507, { x: 0, y: 0 });
    return places;
  };
  const before = stamped();
  Object.assign(globalThis, { devicePixelRatio: 2 });
  expect(stamped()).toEqual(before);
  expect(before).toEqual([150, 0, 210]);
});
