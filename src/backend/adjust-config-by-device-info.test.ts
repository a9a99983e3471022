import { expect, test } from "vitest";
import { filterQualitySubject } from "../config/filter-quality";
import { adjustConfigByDeviceInfo } from "./adjust-config-by-device-info";

test.each([
  ["ios", "RMX1941", "low", []],
  ["android", "Pixel 8", "low", []],
  ["android", "RMX1941", "none", ["filter_quality_none"]],
])("on %s, a %s draws with the filter quality %s", async (deviceType, model, quality, reported) => {
  const actions: string[] = [];
  await adjustConfigByDeviceInfo({
    device: { getDeviceInfo: async () => ({ deviceType, model }) as never },
    analytics: { logUserAction: (name) => void actions.push(name) },
  });
  expect(filterQualitySubject.get()).toBe(quality);
  expect(actions).toEqual(reported);
});
