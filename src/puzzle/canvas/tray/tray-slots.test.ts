import { expect, test } from "vitest";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import { centreOf } from "../../../canvas/geometry";
import { traySlots } from "./tray-slots";

test("three slots and the square holder slot share the board's width", () => {
  const [first, second, third, holder] = traySlots(phoneLayout).slots;
  expect(first.width).toBeCloseTo(83.914, 3);
  expect([first, second, third].map((slot) => Number(centreOf(slot).x.toFixed(3)))).toEqual([
    56.586, 143.5, 230.414,
  ]);
  expect([holder.width, holder.height]).toEqual([91, 91]);
  expect(holder.left).toBeCloseTo(292.371, 3);
});
