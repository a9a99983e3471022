/*
 * Checks which missing settings gapsIn reports for an iOS app. Each row lays its variables over a
 * complete set, so a gap can come only from what the row changes.
 */
import { expect, test } from "vitest";
import { gapsIn } from "./settings";

const complete = {
  VITE_SERVER: "https://play.example",
  VITE_SHARE_SITE: "https://share.example",
  VITE_POLICY_SITE: "https://policies.example",
  VITE_ADS: "none",
};

// The Android variable in the third row closes no gap, since the ads' names are built from the
// platform.
test.each<[Record<string, string>, string[]]>([
  [{}, []],
  [{ VITE_SERVER: "", VITE_ADS: "" }, ["VITE_SERVER", "VITE_ADS"]],
  [
    { VITE_ADS: "mediation", VITE_ADS_ANDROID_REWARDED: "1", VITE_ADS_IOS_BANNER: "2" },
    ["VITE_ADS_SDK_KEY", "VITE_ADS_IOS_CONSENT_APP", "VITE_ADS_IOS_REWARDED", "VITE_ADS_IOS_INTERSTITIAL"],
  ],
  [{ VITE_REMOTE_CONFIG: "firebase" }, ["accounts/GoogleService-Info.plist"]],
  [{ VITE_REMOTE_CONFIG: "https://tuning.example/game.json" }, []],
  [{ VITE_SOCIAL_APP_ID: "1234" }, ["VITE_SOCIAL_CLIENT_TOKEN"]],
])("with %j, an app lacks %j", (settings, missing) => {
  const app = { name: "", background: "", version: "1.0.0", build: 1, accountFile: undefined };
  const gaps = gapsIn({
    ...app,
    platform: "ios",
    id: "org.example.blocks",
    env: { ...complete, ...settings },
  });
  // The name before the colon identifies a gap, and toEqual also fixes the order.
  expect(gaps.map((gap) => gap.split(":")[0])).toEqual(missing);
});
