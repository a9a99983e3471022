/**
 * The locales that the app offers. Their order matters: if the device's country isn't listed, the first entry of its
 * language is used. Latin American Spanish comes first, since Spain has its own.
 */
export const locales = `
  en af am ar az_AZ be bg bn_BD ca cs_CZ da_DK de_DE el_GR es_419 es es_ES es_US et eu_ES fa fi_FI fil fr_CA fr_FR
  gl_ES gu he_IL hi_IN hr hu_HU hy_AM id is_IS it_IT ja_JP ka_GE kk km_KH kn_IN ko_KR ky_KG lo_LA lt lv mk_MK
  ml_IN mn_MN mr_IN ms ms_MY my_MM nb_NO ne_NP nl_NL pa pl_PL pt_BR pt_PT ro ru_RU si_LK sk sl sq sr sv_SE sw
  ta_IN te_IN th tl tr_TR uk ur vi zh_CN zh_HK zh_TW zu`
  .trim()
  .split(/\s+/);

const rightToLeft = new Set(["ar", "fa", "he", "ur"]);

/** Old codes that devices still report, with the current ones. */
const languageNow: Record<string, string> = { in: "id", iw: "he", ji: "yi", jw: "jv", mo: "ro" };
const countryNow: Record<string, string> = { BU: "MM", DD: "DE", FX: "FR", TP: "TL", YD: "YE", ZR: "CD" };

interface Locale {
  language: string;
  country: string | undefined;
}

/** Reads "pt_BR", "pt-BR" and "zh-Hant-TW". The script is ignored. */
export function parseLocale(name: string): Locale {
  const [, language = "", country] =
    /^([a-z]+)(?:[-_][a-z]{4})?(?:[-_]([a-z]{2}|\d{3})(?![a-z\d]))?/i.exec(name) ?? [];
  const known = { language: language.toLowerCase(), country: country?.toUpperCase() };
  return {
    language: languageNow[known.language] ?? known.language,
    country: known.country && (countryNow[known.country] ?? known.country),
  };
}

const choices = locales.map((name) => ({ name, ...parseLocale(name) }));

/** The device's own locale, else the first of its language, else English. */
export function chooseLocale(deviceLocale: string): string {
  const { language, country } = parseLocale(deviceLocale);
  const sameLanguage = choices.filter((choice) => choice.language === language);
  const choice = sameLanguage.find((choice) => choice.country === country) ?? sameLanguage[0];
  return choice?.name ?? "en_US";
}

export const textDirection = (locale: string): "ltr" | "rtl" =>
  rightToLeft.has(parseLocale(locale).language) ? "rtl" : "ltr";
