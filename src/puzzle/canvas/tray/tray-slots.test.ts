import { expect, test } from "vitest";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import { centreOf } from "../../../canvas/geometry";
import { measureLayout } from "../game-layout";
import { traySlots } from "./tray-slots";

test("three slots and the holder slot share the board's width", () => {
  const { tray, slots } = traySlots(phoneLayout);
  const [first, second, third, holder] = slots;
  expect(first.width).toBeGreaterThan(80);
  expect(second.left - first.left).toBeCloseTo(third.left - second.left);
  expect(centreOf(second).x).toBeCloseTo(centreOf(tray).x);
  expect(holder.left - tray.left - tray.width).toBeCloseTo(12, 0);
  const { boardRect, boardPadding } = phoneLayout;
  expect(holder.left + holder.width).toBeCloseTo(boardRect.left + boardRect.width + boardPadding);
});

test.each([
  [390, 844],
  [360, 640],
  [390, 450],
  [320, 320],
  [1024, 1366],
])("the longest piece fits every slot, horizontally and vertically, on %i × %i pixels", (width, height) => {
  for (const hasPropRow of [true, false]) {
    const layout = measureLayout({ width, height }, { insets: { top: 0, bottom: 0 }, hasPropRow });
    const length = 5 * (layout.cellWidth + 1) * layout.trayScale;
    for (const slot of traySlots(layout, hasPropRow).slots.slice(0, hasPropRow ? 4 : 3))
      expect(Math.min(slot.width, slot.height)).toBeGreaterThan(length);
  }
});
