import type { CSSProperties } from "react";
import "./task-progress-widget.css";

/** A task's progress, from 0 to 1, as a green bar with a mark at every seventh that it has reached. */
export const TaskProgressWidget = ({ progress }: { progress: number }) => (
  <span className="task-progress" style={{ "--progress": progress } as CSSProperties}>
    <span />
  </span>
);
