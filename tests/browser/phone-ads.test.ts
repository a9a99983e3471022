/*
 * Tests one build with ads switched on, both as a simulated Android app and in a plain browser. In
 * the app, calls to the native side are collected in window.adCalls, which the tests wait on and
 * then compare. The browser test skips the simulation and expects a card where the app would show
 * a video.
 */
import { expect, test } from "vitest";
import { simulateAndroidApp } from "./android-app";
import { gameWith, testersCode } from "./deployments";
import { Phone } from "./phone";
import { tapQuickly } from "./tap-quickly";

/**
 * Built once for the whole file. The same testersCode goes into the build and is typed as the
 * password later.
 */
const { address } = await gameWith({
  VITE_ADS: "mediation",
  VITE_ADS_SDK_KEY: "key",
  VITE_ADS_ANDROID_REWARDED: "video",
  VITE_DEBUG_CODE: testersCode,
});

/** The settings of an Android app whose player was never asked for consent. */
async function openSettings() {
  const page = await new Phone().open("about:blank");
  // The simulation has to be in place before the game's code starts, hence the blank page first.
  await simulateAndroidApp(page);
  await page.goto(`${address}/settings`);
  await page.waitForFunction(() => window.adCalls.includes("getConsentStatus"));
  return page;
}

test("in phone apps, the ads service starts after the player's consent, and videos earn rewards", async () => {
  const page = await openSettings();
  await page.goBack();
  // The first day's reward, twice.
  await page.getByRole("button", { name: "x2" }).click();
  await page.getByText("Next Reward").waitFor();
  // Read only once the next reward is announced, when the video has been shown and the list is
  // complete.
  const calls = await page.evaluate(() => window.adCalls);
  // Keeps calls whose names begin with these words, so the question about the consent status, for
  // example, is left out.
  const relevant = calls.filter((call) => /^(show|set|init|load)/.test(call));
  // A set keeps the first occurrence of each call, so loading another video adds nothing. The
  // order still counts: the consent must be passed on before the service is initialized.
  expect([...new Set(relevant)]).toEqual([
    "loadForm",
    "showForm",
    "setHasUserConsent true",
    "setVerboseLogging false",
    "initialize 2.1.0 key",
    "loadRewardedAd video",
    "showRewardedAd video",
  ]);
});

test("testers can reset their consent, open the form again and open the mediation's tools", async () => {
  const page = await openSettings();
  await tapQuickly(page.getByText("Version"), 11);
  await page.getByLabel("Password").fill(testersCode);
  await page.getByRole("button", { name: "enter" }).click();
  await page.getByRole("button", { name: "Max Debug" }).click();
  await page.getByRole("button", { name: "Funding Choice Debug" }).click();
  await page.getByLabel("Geography:").selectOption("EEA");
  await page.getByRole("button", { name: "Request" }).click();
  await page.getByRole("button", { name: "Request(3)" }).waitFor();
  // Without exact, the name would also match longer labels that contain "Reset".
  await page.getByRole("button", { name: "Reset", exact: true }).click();
  await page.waitForFunction(() => window.adCalls.includes("reset"));
  const calls = await page.evaluate(() => window.adCalls);
  // Only requires that both calls are present, in any order and among others.
  expect(calls).toEqual(expect.arrayContaining(["showMediationDebugger", "showForm"]));
});

test("in browsers, the same settings show cards instead of ads", async () => {
  const page = await new Phone().open("about:blank");
  await page.goto(`${address}/settings`);
  await page.getByText("Version").waitFor();
  await page.goBack();
  // The same button as in the app, but here a card must appear before the next reward does.
  await page.getByRole("button", { name: "x2" }).click();
  await page.locator(".stand-in").waitFor();
  await page.getByText("Next Reward").waitFor();
});
