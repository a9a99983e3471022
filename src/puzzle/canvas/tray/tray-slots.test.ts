import { expect, test } from "vitest";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import { centreOf } from "../../../canvas/geometry";
import { traySlots } from "./tray-slots";

test("three slots and the holder slot share the board's width", () => {
  const { tray, slots } = traySlots(phoneLayout);
  const [first, second, third, holder] = slots;
  expect(first.width).toBeGreaterThan(80);
  expect(second.left - first.left).toBeCloseTo(third.left - second.left);
  expect(centreOf(second).x).toBeCloseTo(centreOf(tray).x);
  expect(holder.left - tray.left - tray.width).toBeCloseTo(12);
  const { boardRect, boardPadding } = phoneLayout;
  expect(holder.left + holder.width).toBeCloseTo(boardRect.left + boardRect.width + boardPadding);
});
