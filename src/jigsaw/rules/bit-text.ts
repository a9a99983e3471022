/** The first bits of a base64 text, most significant ones first. */
export const decodeReadableString = (text: string, count: number): number[] =>
  Array.from(atob(text), (byte) => byte.charCodeAt(0))
    .flatMap((byte) => Array.from({ length: 8 }, (_, bit) => (byte >> (7 - bit)) & 1))
    .slice(0, count);

/** The way back. What isn't a list of bits has no text. */
export function convertToReadableString(bits: readonly number[]): string {
  if (bits.some((bit) => bit !== 0 && bit !== 1)) return "";
  const bytes = Array.from({ length: Math.ceil(bits.length / 8) }, (_, at) =>
    bits.slice(8 * at, 8 * at + 8).reduce((byte, bit, place) => byte | (bit << (7 - place)), 0),
  );
  return btoa(String.fromCharCode(...bytes));
}
