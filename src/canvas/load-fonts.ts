import { inTime } from "../base/in-time";

/** Resolves when the canvas can write in these fonts. One that doesn't come is replaced by the browser. */
export const loadFonts = (...fonts: string[]): Promise<unknown> =>
  inTime(Promise.allSettled(fonts.map((font) => document.fonts.load(font))));
