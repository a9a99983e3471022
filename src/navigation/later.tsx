import { type ReactNode, useLayoutEffect, useState } from "react";
import { later } from "../base/frames";

/**
 * Answers false until a frame has time for more: what is large makes and lays out its parts one after another. While it
 * calls itself busy (`aria-busy`), nobody sees it.
 */
export function useTurn(): boolean {
  const [isDue, setDue] = useState(false);
  // Made after its frame, it is laid out in a task of its own: a touch may come in between.
  useLayoutEffect(() => later(() => setTimeout(() => setDue(true))), []);
  return isDue;
}

export const Later = ({ children }: { children: ReactNode }) => (useTurn() ? children : null);
