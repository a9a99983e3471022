import { language } from "./language";

/** As styles write capitals, for canvases: Georgian has some too, but few phones can draw them. */
export const inCapitals = (text: string): string =>
  language.locale === "ka_GE" ? text : text.toLocaleUpperCase(language.tag);
