/*
 * Checks which addresses count as pages of the policy site, passing the site explicitly so that
 * the deployment's setting doesn't matter.
 */
import { expect, test } from "vitest";
import { isPolicyPage } from "./policy-pages";

// The site must match as a whole: ".." is resolved before comparing, a longer host name is another
// host, and text before "@" is a user name.
test.each([
  ["https://policy.example/policy.html", "https://policy.example", true],
  ["https://policy.example/nuvetta/policy.html", "https://policy.example/nuvetta", true],
  ["https://policy.example/nuvetta/../other.html", "https://policy.example/nuvetta", false],
  ["https://policy.example.evil.example/policy.html", "https://policy.example", false],
  ["https://policy.example@evil.example/policy.html", "https://policy.example", false],
  ["http://policy.example/policy.html", "http://policy.example", false],
  ["javascript:alert()", "https://policy.example", false],
  ["", "https://policy.example", false],
  ["https://policy.example/policy.html", "", false],
])("%s on the policy site %s: %s", (url, site, isOne) => {
  expect(isPolicyPage(url, site)).toBe(isOne);
});
