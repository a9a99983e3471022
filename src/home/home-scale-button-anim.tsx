import { type ReactNode, useEffect, useRef } from "react";
import { type Cancel, systemClock } from "../base/clock";

/** In milliseconds: the page rests between two pulses. */
const firstPause = 2234;
const pulse = 950;
const nextPause = 3350;

const beats = [
  { offset: 0, scale: 1, easing: "ease-out" },
  { offset: 200 / 850, scale: 1.1, easing: "ease-in" },
  { offset: 400 / 850, scale: 1 },
  { offset: 450 / 850, scale: 1, easing: "ease-out" },
  { offset: 650 / 850, scale: 1.08, easing: "ease-in" },
  { offset: 1, scale: 1 },
];

/** Draws the eye to a button: it beats like a heart now and then. */
export function HomeScaleButtonAnim({ pulses, children }: { pulses: boolean; children: ReactNode }) {
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!pulses) return;
    let cancel: Cancel;
    const wait = (pause: number) => {
      cancel = systemClock.after(pause, () => {
        element.current?.animate(beats, pulse);
        wait(pulse + nextPause);
      });
    };
    wait(firstPause);
    return () => cancel();
  }, [pulses]);
  return <div ref={element}>{children}</div>;
}
