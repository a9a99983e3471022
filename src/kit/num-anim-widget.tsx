import { type ReactNode, useEffect, useRef, useState } from "react";
import { lerp } from "../base/numbers";
import { playFor } from "./play-for";

interface NumAnimWidgetProps {
  /** Where the first count begins. With the target itself here, only later changes are counted out. */
  start?: number;
  target: number;
  /** Shows the whole number that the count has reached. */
  children: (value: number) => ReactNode;
}

/** Counts to each new target within a second. */
export function NumAnimWidget({ start = 0, target, children }: NumAnimWidgetProps) {
  const settled = useRef(start);
  const [value, setValue] = useState(start);

  useEffect(() => {
    const from = settled.current;
    // It may have counted towards another one meanwhile.
    if (from === target) return setValue(target);
    return playFor(1000, (share) => {
      setValue(Math.floor(lerp(from, target, share)));
      if (share === 1) settled.current = target;
    });
  }, [target]);

  return children(value);
}
