/*
 * Shows a round's reward and asks for its video, with either a video or an interstitial available,
 * and compares the names of the logged events.
 */
import { expect, test, vi } from "vitest";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { RoundReports } from "./round-reports";

test.each([
  { video: true, interstitial: false, shown: ["round_video_available"], tapped: ["rads_btn_clk"] },
  { video: false, interstitial: true, shown: ["round_inter_available"], tapped: [] },
])(
  "the report of a round's reward says which ads were available: %o",
  async ({ video, interstitial, shown, tapped }) => {
    const analytics = new AnalyticsUtil({});
    const logEvent = vi.spyOn(analytics, "logEvent");
    const ads = { isRewardVideoOnlyLoaded: video, isInterstitialLoaded: async () => interstitial };
    const reports = new RoundReports(21, { analytics, ads, preferences: preferencesOn() });
    // Empties the list of calls too, so the second check sees only what came after the first.
    const told = () => logEvent.mock.calls.splice(0).map(([name]) => name);

    reports.didShow();
    // The stored count and the interstitial's answer arrive asynchronously, so their order isn't
    // fixed and the names are sorted below.
    await vi.waitFor(() => expect(logEvent.mock.calls).toHaveLength(3 + shown.length));
    expect(told().sort()).toEqual(["round_count_1", "round_dialog_imp", "round_up_gt20", ...shown].sort());
    reports.didAskForVideo();
    expect(told()).toEqual(["rads_btn_imp", "round_video_clk", ...tapped]);
  },
);
