/** A source of random numbers from 0 up to, but not including, 1. */
export type Random = () => number;

/** The same seed always gives the same numbers (mulberry32). */
export function seededRandom(seed: number): Random {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 0x1_0000_0000;
  };
}

/** A whole number from 0 to limit − 1. */
export const randomInt = (random: Random, limit: number): number => Math.floor(random() * limit);

export const randomItem = <T>(random: Random, items: readonly T[]): T | undefined =>
  items[randomInt(random, items.length)];

export function shuffled<T>(random: Random, items: Iterable<T>): T[] {
  const mixed = [...items];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = randomInt(random, last + 1);
    [mixed[last], mixed[other]] = [mixed[other] as T, mixed[last] as T];
  }
  return mixed;
}
