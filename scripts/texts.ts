/*
 * Rebuilds each JSON catalogue from the English keys and writes it back, while a map from key to
 * file names collects where a text equals the English one. That map becomes the printed report.
 */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { en } from "../src/texts/catalogues/en";

/** Adds the keys of the English texts to all catalogues, and lists the texts that are still English there. */
const folder = "src/texts/catalogues";
const english = Object.entries(en);
const untranslated = new Map<string, string[]>(english.map(([key]) => [key, []]));

for (const file of readdirSync(folder).filter((name) => name.endsWith(".json"))) {
  const path = join(folder, file);
  const texts: Partial<Record<string, string>> = JSON.parse(readFileSync(path, "utf8"));
  // Keys take the English order, and those that English doesn't have are dropped. A missing one
  // gets the English text, so the loop below lists it.
  const catalogue = Object.fromEntries(english.map(([key, text]) => [key, texts[key] ?? text]));
  writeFileSync(path, `${JSON.stringify(catalogue, undefined, 2)}\n`);
  for (const [key, text] of english)
    if (catalogue[key] === text) untranslated.get(key)?.push(file.replace(".json", ""));
}

console.log("Texts that are the same as in English. Some are meant to be; new ones are at the top:");
for (const [key, locales] of [...untranslated].sort(([, a], [, b]) => b.length - a.length))
  if (locales.length > 0) console.log(`${key} (${locales.length}): ${locales.join(" ")}`);
