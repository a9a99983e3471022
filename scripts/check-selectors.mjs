/*
 * Reports pseudo-classes and pseudo-elements in src/ that the oldest browsers of the Vite build
 * don't support. The web-features data yields the set of selectors that are too new, and the
 * source files are then searched for them as plain text.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { loadConfigFromFile } from "vite";
import { features } from "web-features";

// The oldest supported browsers, such as "safari16".
const { config } = await loadConfigFromFile({ command: "build", mode: "production" });
/**
 * For example, "ios16.4" becomes safari_ios and 16.4.
 */
const oldest = /** @type {string[]} */ (config.build.target).map((target) => {
  const [, name, version] = target.match(/(\D+)(.+)/);
  return { name: name === "ios" ? "safari_ios" : name, version };
});

/**
 * A browser without a version gives NaN, which fails the comparison, so the selector counts as too
 * new.
 */
const isKnown = (support) =>
  oldest.every(({ name, version }) => Number(support[name]?.replace("≤", "")) <= Number(version));

const tooNew = new Set(
  Object.values(features)
    .flatMap((/** @type {any} */ { status }) => Object.entries(status?.by_compat_key ?? {}))
    .filter(([key, { support }]) => key.startsWith("css.selectors.") && !isKnown(support))
    .map(([key]) => key.replace("css.selectors.", ":")),
);

const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((file) =>
  /(?<!\.test)\.(css|tsx?)$/.test(file),
);

const faults = files.flatMap((file) => {
  const text = readFileSync(join("src", file), "utf8");
  return [...text.matchAll(/:[a-z-]+/g)]
    .map(([selector]) => selector)
    .filter((selector) => tooNew.has(selector) && !text.includes(`@supports not selector(${selector}`))
    .map((selector) => `src/${file}: ${selector} is too new for the oldest browsers`);
});

for (const fault of faults) console.error(fault);
console.log(`${files.length} files, ${faults.length} selectors that are too new`);
process.exit(faults.length > 0 ? 1 : 0);
