import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";

const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));

/** The licences that go with a font, the jigsaw levels' pictures and the flags. */
const unnamed = [
  "assets/fonts/Nunito-license.txt",
  "assets/images/levels/license.txt",
  "assets/images/ranking/country/license.txt",
];

/** What the code fills into a name can be anything within one folder. */
const patternOf = (name: string) =>
  new RegExp(`(^|/)${name.replace(/[.+]/g, "\\$&").replace(/\$\{[^}]*\}/g, "[^/]*")}$`);

test("every picture, animation and sound that the code names is there, and no other", () => {
  const code = [...filesIn("src"), "index.html", "public/manifest.webmanifest"]
    .filter((file) => !file.includes(".test."))
    .map((file) => readFileSync(file, "utf8"))
    .join("\n");
  const names = [...code.matchAll(/["'`]\/?([^"'`\s]+\.(?:webp|png|svg|json|mp3|woff2|webmanifest))["'`]/g)]
    .map(([, name = ""]) => name)
    // A name that is put together needs a folder, or it would stand for any file.
    .filter((name) => /^(\$.*\/|manifest)|(assets|icons)\//.test(name));
  // Each level's number names its pictures.
  const files = filesIn("public")
    .map((file) => file.replace(/^public\//, ""))
    .filter((file) => !file.includes("levels/level_"));

  expect(names.filter((name) => !files.some((file) => patternOf(name).test(file)))).toEqual([]);
  const patterns = names.map(patternOf);
  expect(files.filter((file) => !patterns.some((pattern) => pattern.test(file))).sort()).toEqual(unnamed);
});
