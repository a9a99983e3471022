import { deployment } from "../device/deployment";
import { DevicesUtils } from "../device/devices-utils";

/** In pixels. Tablets get larger banners than phones; without an ads service there are none. */
export function bannerHeight(): number {
  if (deployment.ads !== "mediation") return 0;
  return DevicesUtils.isTablet() ? 93 : 53;
}
