/** The first bits of a base64 text, most significant bit first. */
export const decodeReadableString = (text: string, count: number): number[] =>
  Array.from(atob(text), (byte) => byte.charCodeAt(0))
    .flatMap((byte) => Array.from({ length: 8 }, (_, bit) => (byte >> (7 - bit)) & 1))
    .slice(0, count);
