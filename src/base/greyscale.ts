/** How bright the eye takes red, green and blue to be. */
const luminance = [0.2126, 0.7152, 0.0722];

/**
 * A colour matrix that takes the colours out: at 0 it changes nothing, at 1 only grey is left. Its four rows give
 * red, green, blue and alpha, each out of these four and an offset.
 */
export function greyscaleAdjustMatrix(amount: number): number[] {
  const colourRows = luminance.map((_, row) => [
    ...luminance.map((weight, column) => weight * amount + (row === column ? 1 - amount : 0)),
    0,
    0,
  ]);
  return [...colourRows.flat(), 0, 0, 0, 1, 0];
}
