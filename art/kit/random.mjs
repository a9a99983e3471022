/** Random numbers from 0 to 1. The same seed gives the same numbers, so that files only change with their code. */
function randomFrom(start) {
  let state = start;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 0x1_0000_0000;
  };
}

export const seededRandom = (seed) => randomFrom(Math.imul(seed, 0x9e3779b1));

/** Random numbers with a text as the seed, so that a level only changes with its own drawing. */
export function randomFor(text) {
  let hash = 2166136261;
  for (const letter of text) hash = Math.imul(hash ^ letter.codePointAt(0), 16777619);
  return randomFrom(hash);
}
