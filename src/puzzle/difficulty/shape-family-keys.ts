/**
 * The first shape of each family, with one digit per cell and "|" between rows. In difficulty tables, this shape is the
 * key for all its rotations.
 */
export const shapeFamilyKeys = [
  "1",
  "11",
  "111",
  "1111",
  "11|11",
  "01|11",
  "01|10",
  "10|11|01",
  "01|11|10",
  "11|10|10",
  "10|11|10",
  "10|10|11",
  "11|10|11",
  "010|111|010",
  "100|111|100",
  "100|100|111",
  "111|111|111",
  "11111",
] as const;
