import { useEffect, useState } from "react";

/**
 * Answers false in a component's first frame: a large dialog makes and lays out a part of itself in the next one. While it
 * calls itself busy (`aria-busy`), nobody sees it.
 */
export function useSecondFrame(): boolean {
  const [isThere, setThere] = useState(false);
  useEffect(() => setThere(true), []);
  return isThere;
}
