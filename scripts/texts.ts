import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { en } from "../src/texts/catalogues/en";

/** Brings the keys of the English texts into all catalogues, and lists what stands there in English. */
const folder = "src/texts/catalogues";
const english = Object.entries(en);
const untranslated = new Map<string, string[]>(english.map(([key]) => [key, []]));

for (const file of readdirSync(folder).filter((name) => name.endsWith(".json"))) {
  const path = join(folder, file);
  const texts: Partial<Record<string, string>> = JSON.parse(readFileSync(path, "utf8"));
  const catalogue = Object.fromEntries(english.map(([key, text]) => [key, texts[key] ?? text]));
  writeFileSync(path, `${JSON.stringify(catalogue, undefined, 2)}\n`);
  for (const [key, text] of english)
    if (catalogue[key] === text) untranslated.get(key)?.push(file.replace(".json", ""));
}

console.log(
  "Texts that are English in other languages too. Some are the same there; new ones head the list:",
);
for (const [key, locales] of [...untranslated].sort(([, a], [, b]) => b.length - a.length))
  if (locales.length > 0) console.log(`${key} (${locales.length}): ${locales.join(" ")}`);
