/*
 * Passes one setting at a time to `faultsIn`, with names and texts from two tables: accepted
 * values must give no sentence, and rejected ones exactly one that begins with the name. The last
 * test covers the rule that ties one setting to another.
 */
import { expect, test } from "vitest";
import { faultsIn } from "./settings.mjs";

const good = {
  VITE_SERVER: ["https://play.example", "http://192.168.0.7:8080"],
  VITE_PACKS: ["https://packs.example:8443/v1"],
  VITE_REMOTE_CONFIG: ["firebase", "https://tuning.example/game.json"],
  VITE_ADS: ["none"],
  PHONE_ID: ["org.example.blocks2"],
  PHONE_BUILD: ["77"],
  PORT: ["0", "8080"],
  DATABASE_URL: [
    "postgres://nuvetta@localhost/nuvetta?host=/run/postgresql",
    "postgres://a:%40%23%2F@[::1]/b",
  ],
  TRUST_PROXY: ["127.0.0.1, 10.0.0.0/8,fd00::/8"],
};

/**
 * Each name here is also tested with an empty text, which has to count as not set.
 */
const wrong = {
  VITE_SERVER: ["play.example", "https://play.example/", "https://"],
  VITE_SHARE_SITE: ["share.example"],
  VITE_SUPPORT_ADDRESS: ["support"],
  VITE_REMOTE_CONFIG: ["tuning.example/game.json"],
  VITE_FIREBASE: ["{apiKey: 1}"],
  VITE_ADS: ["no"],
  PHONE_ID: ["blocks", "org.example.my-blocks", "org.2example"],
  PHONE_BUILD: ["1.2.3", "0", "2100000001"],
  PORT: ["80a", "65536"],
  DATABASE_URL: ["postgres://a:b#c/d@db.example/nuvetta", "db.example"],
  TRUST_PROXY: ["10.0.0.0/33", "proxy.example", "10.0.0.1;10.0.0.2"],
  CALLS_PER_MINUTE: ["0", "many"],
};

const each = (settings: Record<string, string[]>) =>
  Object.entries(settings).flatMap(([name, texts]) => texts.map((text) => [name, text] as const));

test.each([...each(good), ...Object.keys(wrong).map((name) => [name, ""] as const)])(
  "%s may be %j",
  (name, text) => {
    expect(faultsIn({ [name]: text })).toEqual([]);
  },
);

test.each(each(wrong))("%s can't be %j, and the message says what it has to be", (name, text) => {
  // Without a policy address, VITE_FIREBASE would get a second sentence, and the expected list of
  // one wouldn't match.
  const policies = { VITE_POLICY_SITE: "https://policies.example" };
  expect(faultsIn({ ...policies, [name]: text })).toEqual([expect.stringMatching(`^${name} has to be `)]);
});

test("services that collect data about players need policies", () => {
  // The empty address counts as missing.
  expect(faultsIn({ VITE_SOCIAL_APP_ID: "1234", VITE_POLICY_SITE: "" })).toHaveLength(1);
});
