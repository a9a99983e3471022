/*
 * Shows that the setting is read at each call: the wipe while it is off leaves no trace, and
 * afterwards count 0 stays still while 1 and 3 differ.
 */
import { expect, test } from "vitest";
import { VibrateUtil } from "./vibrate-util";

test("vibration follows the setting and the number of jewels", () => {
  const settings = { isEnabledVibrationEffects: false };
  const felt: string[] = [];
  const vibrate = new VibrateUtil(
    settings,
    async (type) => void felt.push(type),
    (error) => {
      throw error;
    },
  );
  vibrate.onWipe();
  settings.isEnabledVibrationEffects = true;
  for (const count of [0, 1, 3]) vibrate.onJewelCollection(count);
  expect(felt).toEqual(["peek", "cancelled"]);
});
