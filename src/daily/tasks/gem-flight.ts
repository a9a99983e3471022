import { lerp } from "../../base/numbers";

interface Way {
  /** From one place to the other, in pixels. */
  readonly across: number;
  readonly down: number;
}

/** In shares of the flight's time: until then the thing waits, and pulses. */
const departure = 0.7;
const pulse = [
  [0, 1],
  [10 / 54, 1.2],
  [20 / 54, 0.9],
  [29 / 54, 1],
] as const;

/** How far the way bends to the side, in pixels. */
const bend = 60;
const steps = 8;

const wayBetween = (from: Element, to: Element): Way => {
  const [start, end] = [from.getBoundingClientRect(), to.getBoundingClientRect()];
  return {
    across: end.left + end.width / 2 - start.left - start.width / 2,
    down: end.top + end.height / 2 - start.top - start.height / 2,
  };
};

function pointOn({ across, down }: Way, share: number): string {
  const length = Math.hypot(across, down) || 1;
  const aside = 2 * share * (1 - share) * bend;
  return `${lerp(0, across, share) - (aside * down) / length}px ${lerp(0, down, share) + (aside * across) / length}px`;
}

// In milliseconds.
const delayOf = (index: number) => 100 * index;
const durationOf = (index: number) => 800 + 80 * index;

/** When it is there. */
export const landingTime = (index: number): number => delayOf(index) + durationOf(index);

interface Flight {
  /** The element flies to the other one and vanishes there, or comes from it to its own place. */
  readonly direction: "there" | "back";
  /** It is the so-manieth of several that follow each other. */
  readonly index: number;
}

/** Flies an element between its own place and another one. Resolves when it is there. */
export async function flyGem(gem: Element, other: Element, { direction, index }: Flight): Promise<void> {
  const isBack = direction === "back";
  const way = wayBetween(gem, other);
  const timing = { delay: delayOf(index), duration: durationOf(index), fill: "both" } as const;
  const frames = Array.from({ length: steps + 1 }, (_, step) => {
    const share = step / steps;
    return {
      offset: lerp(departure, 1, share),
      translate: pointOn(way, isBack ? 1 - share : share),
    };
  });
  gem.animate([{ offset: 0, translate: frames[0]?.translate }, ...frames], timing);
  gem.animate(
    pulse.map(([offset, scale]) => ({ offset, scale })),
    timing,
  );
  const sight = isBack ? [0, 1, 1] : [1, 1, 0];
  const offset = isBack ? [0, 0.01, 1] : [0, 0.99, 1];
  await gem.animate({ opacity: sight, offset }, timing).finished;
}
