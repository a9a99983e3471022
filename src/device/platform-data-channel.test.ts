/*
 * Runs the tracking question on a simulated iPhone, once with consent and once with a refusal. The
 * plugins and the analytics write into one list, so the order of calls across them is checked too.
 */
import { expect, test } from "vitest";
import { phoneWith } from "../../tests/support/phone-with";

test.each([
  { answer: "authorized", told: ["at_result 3", "at_granted", "tracking on", "tracking on", "events on"] },
  { answer: "denied", told: ["at_result 2", "tracking off", "tracking off", "events on"] },
])("iOS asks once whether advertisers may track the player: $answer", async ({ answer, told }) => {
  const heard: string[] = [];
  // Both methods of the plugin share it: after the first request, the phone no longer says
  // "notDetermined".
  let status = "notDetermined";
  phoneWith("ios", {
    AppTrackingTransparency: {
      getStatus: () => ({ status }),
      requestPermission: () => {
        status = answer;
        return { status };
      },
    },
    FacebookAnalytics: {
      enableAdvertiserTracking: () => heard.push("tracking on"),
      disableAdvertiserTracking: () => heard.push("tracking off"),
      initAppEvents: () => heard.push("events on"),
    },
  });
  const { PlatformDataChannel } = await import("./platform-data-channel");
  // The channel looks up the platform when it is constructed, so the phone must be set up before.
  const tracking = new PlatformDataChannel({
    logEvent: (name, { item_name }) => heard.push(`${name} ${item_name}`),
    logEventEx: (name) => heard.push(name),
  });
  expect(await tracking.getTrackingAuthorizationStatus()).toBe(0);
  // Both calls pass the tracking state on, hence two such entries, but only the first logs a
  // result.
  expect([
    await tracking.requestATTrackingPermission(),
    await tracking.requestATTrackingPermission(),
  ]).toEqual([true, false]);
  // Consent to the events doesn't answer that question.
  const { SocialNetwork } = await import("./cloud/social-network");
  await new SocialNetwork().allow(true);
  expect(heard).toEqual(told);
});
