import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useRef } from "react";
import { type Cancel, systemClock } from "../base/clock";
import { useIsInFront } from "../navigation/navigator-view";
import "./heart-beat.css";

const beats = [
  { offset: 0, scale: 1, easing: "ease-out" },
  { offset: 200 / 850, scale: 1.1, easing: "ease-in" },
  { offset: 400 / 850, scale: 1 },
  { offset: 450 / 850, scale: 1, easing: "ease-out" },
  { offset: 650 / 850, scale: 1.08, easing: "ease-in" },
  { offset: 1, scale: 1 },
];

/** In milliseconds. */
interface Rhythm {
  readonly firstPause: number;
  readonly pulse: number;
  readonly nextPause: number;
}

const calm: Rhythm = { firstPause: 2234, pulse: 950, nextPause: 3350 };

interface HeartBeatProps {
  pulses?: boolean;
  rhythm?: Rhythm;
  children: ReactNode;
}

/**
 * Draws attention to a button by a short pulse every few seconds, unless something covers the page. Use it inside the
 * button: Chromium can stop sending taps to an element that is animated while its page opens or closes.
 */
export const HeartBeat = observer(({ pulses = true, rhythm = calm, children }: HeartBeatProps) => {
  const element = useRef<HTMLSpanElement>(null);
  const beatsNow = useIsInFront() && pulses;
  useEffect(() => {
    if (!beatsNow) return;
    let cancel: Cancel;
    const wait = (pause: number) => {
      cancel = systemClock.after(pause, () => {
        if (!matchMedia("(prefers-reduced-motion: reduce)").matches)
          element.current?.animate(beats, rhythm.pulse);
        wait(rhythm.pulse + rhythm.nextPause);
      });
    };
    wait(rhythm.firstPause);
    return () => cancel();
  }, [beatsNow, rhythm]);
  return (
    <span ref={element} className="heart-beat">
      {children}
    </span>
  );
});
