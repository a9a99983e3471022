/** The square around the board's centre that a revive clears, in a spiral from the centre. */
export const reviveArea = [
  44, 54, 55, 45, 35, 34, 33, 43, 53, 63, 64, 65, 66, 56, 46, 36, 26, 25, 24, 23, 22, 32, 42, 52, 62, 72, 73,
  74, 75, 76, 77, 67, 57, 47, 37, 27,
];
