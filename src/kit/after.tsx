import { type ReactNode, useEffect, useState } from "react";
import { afterFrames } from "./after-frames";

/** What comes some frames later than what it belongs to: each thing has enough to do in its first frame. */
export function After({ frames, children }: { frames: number; children: ReactNode }) {
  const [isDue, setDue] = useState(false);
  useEffect(() => afterFrames(frames, () => setDue(true)), [frames]);
  return isDue ? children : null;
}
