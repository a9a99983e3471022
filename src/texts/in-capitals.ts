import { language } from "./language";

/** Uppercase as in CSS, for canvases. Georgian stays as it is: few phones can draw its capitals. */
export const inCapitals = (text: string): string =>
  language.locale === "ka_GE" ? text : text.toLocaleUpperCase(language.tag);
