import { lerp } from "../../base/numbers";

/** From one place to another, in pixels. */
interface Distance {
  readonly across: number;
  readonly down: number;
}

/** The share of the flight's time in which the element stays in place and pulses. */
const departure = 0.7;
const pulse = [
  [0, 1],
  [10 / 54, 1.2],
  [20 / 54, 0.9],
  [29 / 54, 1],
] as const;

/** How far the path curves to the side, in pixels. */
const bend = 60;
const steps = 8;

const distanceBetween = (from: Element, to: Element): Distance => {
  const [start, end] = [from.getBoundingClientRect(), to.getBoundingClientRect()];
  return {
    across: end.left + end.width / 2 - start.left - start.width / 2,
    down: end.top + end.height / 2 - start.top - start.height / 2,
  };
};

function pointOn({ across, down }: Distance, share: number): string {
  const length = Math.hypot(across, down) || 1;
  const aside = 2 * share * (1 - share) * bend;
  return `${lerp(0, across, share) - (aside * down) / length}px ${lerp(0, down, share) + (aside * across) / length}px`;
}

// In milliseconds.
const delayOf = (index: number) => 100 * index;
const durationOf = (index: number) => 800 + 80 * index;

/** When the flight ends. */
export const landingTime = (index: number): number => delayOf(index) + durationOf(index);

interface Flight {
  /** "there": from its own place to the other element, where it vanishes. "back": the other way round. */
  readonly direction: "there" | "back";
  /** Its number in a series of flights, which start one after another. */
  readonly index: number;
}

/** Flies an element between its own place and another element. Resolves when it has landed. */
export async function flyGem(gem: Element, other: Element, { direction, index }: Flight): Promise<void> {
  const isBack = direction === "back";
  const distance = distanceBetween(gem, other);
  const timing = { delay: delayOf(index), duration: durationOf(index), fill: "both" } as const;
  const frames = Array.from({ length: steps + 1 }, (_, step) => {
    const share = step / steps;
    return {
      offset: lerp(departure, 1, share),
      translate: pointOn(distance, isBack ? 1 - share : share),
    };
  });
  gem.animate([{ offset: 0, translate: frames[0]?.translate }, ...frames], timing);
  gem.animate(
    pulse.map(([offset, scale]) => ({ offset, scale })),
    timing,
  );
  const opacity = isBack ? [0, 1, 1] : [1, 1, 0];
  const offset = isBack ? [0, 0.01, 1] : [0, 0.99, 1];
  await gem.animate({ opacity, offset }, timing).finished;
}
