import { type ReactNode, useEffect, useRef, useState } from "react";
import { lerp } from "../base/numbers";
import { playFor } from "./play-for";

interface NumAnimWidgetProps {
  /** Where the first count starts. If it equals the target, only later changes are animated. */
  start?: number;
  target: number;
  /** Renders the current whole number. */
  children: (value: number) => ReactNode;
}

/** Counts up or down to each new target within a second. */
export function NumAnimWidget({ start = 0, target, children }: NumAnimWidgetProps) {
  const settled = useRef(start);
  const [value, setValue] = useState(start);

  useEffect(() => {
    const from = settled.current;
    // It may have been counting towards another target.
    if (from === target) return setValue(target);
    return playFor(1000, (share) => {
      setValue(Math.floor(lerp(from, target, share)));
      if (share === 1) settled.current = target;
    });
  }, [target]);

  return children(value);
}
