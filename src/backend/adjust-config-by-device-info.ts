import { runInAction } from "mobx";
import { filterQualitySubject } from "../config/filter-quality";
import type { DevicesUtils } from "../device/devices-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";

/** Android phones that are too slow for smoothing, in lower case. */
const slowModels: ReadonlySet<string> = new Set([
  "moto g pure",
  "moto e(7)",
  "moto one macro",
  "cph2083",
  "cph1923",
  "rmx1941",
  "rmx1942",
  "cph1803",
  "moto g6 play",
]);

interface DeviceServices {
  readonly device: Pick<typeof DevicesUtils, "getDeviceInfo">;
  readonly analytics: Pick<AnalyticsUtil, "logUserAction">;
}

/** Turns smoothing off on slow phones. */
export async function adjustConfigByDeviceInfo({ device, analytics }: DeviceServices): Promise<void> {
  const { deviceType, model } = await device.getDeviceInfo();
  if (deviceType !== "android" || !slowModels.has(model.toLowerCase())) return;
  analytics.logUserAction("filter_quality_none");
  runInAction(() => filterQualitySubject.set("none"));
}
