/*
 * Checks which sites the content security policy lets a page reach under different deployment
 * settings. The tests build the policy's text, and then compare the sources of one directive or
 * search the whole text for what mustn't be there.
 */
import { expect, test } from "vitest";
import { policy } from "./security-policy";

/**
 * Gives undefined for a missing directive, and an empty list is not the same.
 */
const sourcesIn = (content: string, kind: string) =>
  content
    .split("; ")
    .find((line) => line.startsWith(`${kind} `))
    ?.split(" ")
    .slice(1);

test("the page may connect only to the sites in the deployment's settings", () => {
  const content = policy("<style>a</style>", {
    VITE_SERVER: "https://play.example",
    VITE_PACKS: "https://packs.example:8443/v1",
    VITE_POLICY_SITE: "https://policies.example",
    VITE_SHARE_SITE: "https://share.example",
    VITE_TRANSLATOR_FORM: "https://forms.example/1",
  });
  expect(sourcesIn(content, "connect-src")).toEqual([
    "'self'",
    "https://play.example",
    "https://packs.example:8443",
  ]);
  expect(sourcesIn(content, "frame-src")).toEqual(["'self'", "mailto:", "https://policies.example"]);
  expect(content).not.toMatch(/share|forms/);
});

test("with remote configuration, packs may come from any site", () => {
  const sources = (address: string) => sourcesIn(policy("", { VITE_REMOTE_CONFIG: address }), "connect-src");
  expect(sources("http://tuning.example/game.json")).toEqual(["'self'", "http://tuning.example", "https:"]);
  expect(sources("/game.json")).toEqual(["'self'", "https:"]);
});

test("without such settings, the page may only connect to its own site", () => {
  // Neither an empty text nor the bare path /packs can be parsed as a full address, so they add no
  // site. The value "phone" adds none of the cloud services' sites.
  for (const settings of [{ VITE_SERVER: "", VITE_PACKS: "/packs" }, { VITE_FIREBASE: "phone" }])
    expect(policy("", settings)).not.toContain("http");
});
