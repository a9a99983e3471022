import type { CSSProperties } from "react";
import { type CasualEventConfig, groupOf } from "./rules/casual-event-config";
import "./casual-game-progress-widget.css";

interface CasualGameProgressProps {
  catalogue: CasualEventConfig;
  index: number;
}

/** The levels of a group on a line that is filled up to the current level. The last one ends with a reward. */
export function CasualGameProgressWidget({ catalogue, index }: CasualGameProgressProps) {
  const { start, end } = groupOf(catalogue, index);
  const size = end - start;
  if (size === 1 || index >= catalogue.candidates.length) return <span />;
  return (
    <ol className="casual-progress" style={{ "--share": (index - start) / (size - 1) } as CSSProperties}>
      {Array.from({ length: size }, (_, place) => (
        <li key={start + place} data-lit={start + place <= index || undefined}>
          {place < size - 1 ? start + place + 1 : "IQ"}
        </li>
      ))}
    </ol>
  );
}
