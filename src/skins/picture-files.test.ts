import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";

const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));

/** Files that the code doesn't name: a font's licence, the jigsaw levels' pictures and the flags. */
const unnamed = [
  "assets/fonts/Nunito-license.txt",
  "assets/images/levels/license.txt",
  "assets/images/ranking/country/license.txt",
];

/** A value inserted into a name can be anything within one folder. */
const patternOf = (name: string) =>
  new RegExp(`(^|/)${name.replace(/[.+]/g, "\\$&").replace(/\$\{[^}]*\}/g, "[^/]*")}$`);

test("every picture, animation and sound that the code names exists, and there are no others", () => {
  const code = [...filesIn("src"), "index.html", "public/manifest.webmanifest"]
    .filter((file) => !file.includes(".test."))
    .map((file) => readFileSync(file, "utf8"))
    .join("\n");
  const names = [...code.matchAll(/["'`]\/?([^"'`\s]+\.(?:webp|png|svg|json|mp3|woff2|webmanifest))["'`]/g)]
    .map(([, name = ""]) => name)
    // A name with inserted values needs a folder, or it would match any file.
    .filter((name) => /^(\$.*\/|manifest)|(assets|icons)\//.test(name));
  // These pictures are named after their level's number.
  const files = filesIn("public")
    .map((file) => file.replace(/^public\//, ""))
    .filter((file) => !file.includes("levels/level_"));

  expect(names.filter((name) => !files.some((file) => patternOf(name).test(file)))).toEqual([]);
  const patterns = names.map(patternOf);
  expect(files.filter((file) => !patterns.some((pattern) => pattern.test(file))).sort()).toEqual(unnamed);
});
