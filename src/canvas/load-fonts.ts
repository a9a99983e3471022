import { withTimeout } from "../base/with-timeout";

/** Resolves when the canvas can draw text in these fonts. The browser replaces one that can't be loaded. */
export const loadFonts = (...fonts: string[]): Promise<unknown> =>
  withTimeout(Promise.allSettled(fonts.map((font) => document.fonts.load(font))));
