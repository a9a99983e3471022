/** A 32-bit colour: alpha, red, green and blue, from the top byte down. */
export type Colour = number;

/** For canvases and styles. A given opacity replaces the colour's own. */
export function argbToCss(colour: Colour, opacity = (colour >>> 24) / 255): string {
  const hex = (value: number, digits: number) => value.toString(16).padStart(digits, "0");
  return `#${hex(colour & 0xffffff, 6)}${hex(Math.round(opacity * 255), 2)}`;
}

/** For styles; runs from top to bottom. */
export const gradientToCss = (colours: readonly Colour[]): string =>
  `linear-gradient(${colours.map((colour) => argbToCss(colour))})`;
