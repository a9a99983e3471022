import { expect, test } from "vitest";
import { ConsentUtils } from "./consent-utils";

function setUp({ purposes = "1111111", country = "de", googleDma = [] as number[], isDebug = false } = {}) {
  const shared: unknown[] = [];
  const events: unknown[] = [];
  let kept = "";
  const consents = new ConsentUtils(
    {
      analytics: {
        logEvent() {},
        setCurrentScreen() {},
        setUserId() {},
        setUserProperty() {},
        getAppInstanceId: async () => "",
        setConsents: async () => {
          throw new Error("unreachable");
        },
      },
      attribution: {
        start() {},
        onResume() {},
        onPause() {},
        trackEvent() {},
        trackAdRevenue() {},
        sharePartnerOptions: (partner, options) => shared.push([partner, options]),
      },
    },
    { logEventEx: (name, details) => events.push([name, details?.parameters]) },
    {
      async update(_, change) {
        kept = String(change(kept as never));
        return kept as never;
      },
    },
    { getPurposeConsents: async () => purposes, countryCode: () => country },
    { read: () => ({ googleDma, dmaCountry: ["de", "fr"] }) },
    { isDebug },
  );
  return { consents, shared, events };
}

test.each([
  { purposes: "1111111111", result: "1111" },
  { purposes: "1101111", result: "1101" },
  { purposes: "0", result: "0100" },
  { purposes: `${"1".repeat(32)}0`, googleDma: [2 ** 31], result: "1111" },
  { purposes: `${"1".repeat(31)}01`, googleDma: [2 ** 31], result: "0111" },
  { purposes: "01", googleDma: [2, 1], result: "1000" },
  { purposes: "", result: "" },
  { purposes: "11x", result: "" },
  { purposes: "1111111", country: "", result: "" },
])("$purposes with masks $googleDma gives $result", async ({ result, ...given }) => {
  expect(await setUp(given).consents.refreshConsents()).toBe(result);
});

test("a failing service doesn't affect the others, and only a new result is an event", async () => {
  const { consents, shared, events } = setUp({ purposes: "1101111" });
  await consents.refreshConsents();
  await consents.refreshConsents();
  const options = { eea: "1", ad_personalization: "0", ad_user_data: "1" };
  expect(shared).toEqual([
    ["google_dma", options],
    ["google_dma", options],
  ]);
  expect(events).toEqual([["dma_gg", { purpose: "1101111", result: "1101" }]]);
});
