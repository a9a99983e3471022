import { expect, test } from "vitest";
import type { EventParameters } from "../device/cloud/cloud-services";
import { AnalyticsUtil } from "./analytics-util";

function setUp(instanceIds = ["an-instance"]) {
  const sent: unknown[][] = [];
  const to =
    (service: string) =>
    (...call: unknown[]) =>
      void sent.push([service, ...call.filter((argument) => argument !== undefined)]);
  const analytics = new AnalyticsUtil(
    {
      analytics: {
        logEvent: to("analytics"),
        setCurrentScreen: to("screen"),
        setUserId: to("user id"),
        setUserProperty: to("user property"),
        getAppInstanceId: async () => instanceIds.shift() ?? "",
        setConsents: async () => {},
      },
      social: { logEvent: to("social"), logPurchase: to("purchase") },
      attribution: {
        start: to("attribution start"),
        trackEvent: to("attribution"),
        trackAdRevenue() {},
        sharePartnerOptions: () => {},
        onResume: () => {},
        onPause: () => {},
      },
    },
    { app: "app-token", events: { place_block_200: "token-200", place_block_300: "" } },
    "social-id",
  );
  return { analytics, sent };
}

const toBoth = (name: string, parameters: EventParameters) => [
  ["analytics", name, parameters],
  ["social", name, parameters],
];

test.each<[string, (analytics: AnalyticsUtil) => void, unknown[][]]>([
  [
    "a mapped event also counts for attribution, without its parameters",
    (analytics) => analytics.logEvent("place_block_200", { item_category: "endless" }),
    [...toBoth("place_block_200", { item_category: "endless" }), ["attribution", "token-200"]],
  ],
  [
    "an event without a token doesn't count for attribution",
    (analytics) => analytics.logEvent("place_block_300"),
    toBoth("place_block_300", {}),
  ],
  [
    "named details override parameters, and `undefined` ones are dropped",
    (analytics) =>
      analytics.logEventEx("claim", {
        itemName: "chest",
        value: 0,
        parameters: { item_name: "other", item_category: "kept", scene: "", balance: undefined },
      }),
    toBoth("claim", { item_name: "chest", item_category: "kept", scene: "", value: 0 }),
  ],
  [
    "a level's end",
    (analytics) => {
      const end = { duration: 61_000, result: "gameover", score: 420, step: 37, success: false };
      analytics.logLevelEnd("daily", 3, { ...end, parameters: { game_shape: "square" } });
    },
    toBoth("level_end", {
      item_category: "daily",
      level_name: "daily_3",
      level: 3,
      duration: 61_000,
      result: "gameover",
      score: 420,
      step: 37,
      success: "false",
      game_shape: "square",
    }),
  ],
  [
    "spent coins",
    (analytics) => analytics.logSpendCredits("rotate", 10),
    [
      ...toBoth("spend_virtual_currency", {
        item_name: "rotate",
        item_category: "prop",
        virtual_currency_name: "coin",
        value: 10,
        scene: "",
      }),
      [
        "social",
        "fb_mobile_spent_credits",
        { fb_content: "", fb_content_id: "rotate", fb_content_type: "prop" },
        10,
      ],
    ],
  ],
  [
    "ad revenue isn't sent as one of the social network's general events",
    (analytics) => {
      analytics.logTch020(0.2, "MAX", "USD");
      analytics.logFacebookPurchase(0.2, "MAX", "", "USD");
    },
    [
      ["analytics", "tch_ad_rev_roas_020", { ad_platform: "MAX", currency: "USD", value: 0.2 }],
      ["purchase", 0.2, "USD", { ad_platform: "MAX" }],
    ],
  ],
  [
    "empty ids and properties aren't sent",
    (analytics) => {
      analytics.logScreen("");
      analytics.setUserId("");
      analytics.setUserProperty("push_perm", "");
      analytics.setBPlay(0);
    },
    [["user property", "b_play", "0"]],
  ],
])("%s", (_, act, expected) => {
  const { analytics, sent } = setUp();
  act(analytics);
  expect(sent).toEqual(expected);
});

test("attribution only gets the installation's analytics id, which is requested until it is available", async () => {
  const { analytics, sent } = setUp(["", "an-instance", "another"]);
  expect(await analytics.getAppInstanceId()).toBe("");
  await analytics.initAdjust();
  expect(await analytics.getAppInstanceId()).toBe("an-instance");
  expect(sent).toEqual([["attribution start", "app-token", "social-id", { user_pseudo_id: "an-instance" }]]);
});
