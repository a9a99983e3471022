import { observable, reaction, runInAction } from "mobx";
import type { Cancel } from "../base/clock";
import { AdReports, type ReportServices } from "./ad-reports";
import { newAdUnit } from "./ad-unit";
import type { AdsBridge } from "./ads-bridge";

/**
 * Loads a banner for the bottom of one page, and shows it while it is wanted. If it fails to load, there is no retry.
 * The caller has to remove it with the returned function.
 */
export function addBanner(
  scene: string,
  isWanted: () => boolean,
  bridge: AdsBridge,
  services: ReportServices,
): Cancel {
  const unit = newAdUnit("banner");
  const reports = new AdReports("banner", services);
  reports.scene = scene;
  const loaded = observable.box(false);
  const stopListening = bridge.listen(unit, (report) => {
    reports.follow(report);
    if (report.event === "onAdLoaded") runInAction(() => loaded.set(true));
  });
  const stopShowing = reaction(
    () => loaded.get() && isWanted(),
    (isShown) => void (isShown ? bridge.show(unit) : bridge.hide(unit)).catch(() => {}),
  );
  reports.load({ isTimed: true });
  void bridge.load(unit).catch(() => {});
  return () => {
    stopListening();
    stopShowing();
    void bridge.dispose(unit).catch(() => {});
  };
}
