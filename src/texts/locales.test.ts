/*
 * Pins which offered locale a device gets for the code that it reports, and which locales have a
 * catalogue file.
 */
import { expect, test } from "vitest";
import { chooseLocale, locales } from "./locales";

// Belgium isn't listed for French, so `fr-BE` gets the first French entry, `fr_CA`; `nn` has no
// entry at all and gets English.
test.each([
  ["fr-FR", "fr_FR"],
  ["fr-BE", "fr_CA"],
  ["pt", "pt_BR"],
  ["pt-AO", "pt_BR"],
  ["pt-PT", "pt_PT"],
  ["es", "es"],
  ["es-MX", "es_419"],
  ["es-419", "es_419"],
  ["es_US", "es_US"],
  ["zh-SG", "zh_CN"],
  ["zh-Hant-HK", "zh_HK"],
  ["ms-SG", "ms"],
  ["fil-PH", "fil"],
  ["iw-IL", "he_IL"],
  ["in-ID", "id"],
  ["de-DD", "de_DE"],
  ["en-GB", "en"],
  ["ar-EG-u-nu-latn", "ar"],
  ["nn-NO", "en_US"],
  ["", "en_US"],
])("a device in %s gets %s", (device, chosen) => {
  expect(chooseLocale(device)).toBe(chosen);
});

test("every locale but English has a catalogue", () => {
  const catalogues = Object.keys(import.meta.glob("./catalogues/*.json"));
  const missing = locales.filter((locale) => !catalogues.includes(`./catalogues/${locale}.json`));
  expect(missing).toEqual(["en"]);
});
