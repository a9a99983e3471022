import { expect, test } from "vitest";
import { centreOf } from "../../../canvas/geometry";
import { measureLayout } from "../game-layout";
import { traySlots } from "./tray-slots";

test("three slots and the square holder slot share the board's width", () => {
  const layout = measureLayout(
    { width: 390, height: 844 },
    { insets: { top: 24, bottom: 56 }, bannerHeight: 53, hasPropRow: true },
  );
  const { slots } = traySlots(layout);
  const [first, second, third, holder] = slots;
  expect(first.width).toBeCloseTo(83.914, 3);
  expect([first, second, third].map((slot) => Number(centreOf(slot).x.toFixed(3)))).toEqual([
    56.586, 143.5, 230.414,
  ]);
  expect([holder.width, holder.height]).toEqual([91, 91]);
  expect(holder.left).toBeCloseTo(292.371, 3);
});
