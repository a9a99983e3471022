import { type ReactNode, useLayoutEffect, useState } from "react";
import { later } from "../base/frames";

/**
 * Returns false until a frame has time, so that a large view can render its parts one after another. Its route stays
 * invisible while the view has `aria-busy`.
 */
export function useTurn(): boolean {
  const [isDue, setDue] = useState(false);
  // In a task of its own, so that the browser can handle a touch first.
  useLayoutEffect(() => later(() => setTimeout(() => setDue(true))), []);
  return isDue;
}

export const Later = ({ children }: { children: ReactNode }) => (useTurn() ? children : null);
