import type { CSSProperties } from "react";
import type { LevelInfo } from "../player/level-info";
import "./home-level-widget.css";

/** The player's level, and their progress towards the next one. */
export const HomeLevelWidget = ({ levelInfo: { name, doubleLevel } }: { levelInfo: LevelInfo }) => (
  <div className="home-level">
    {name}
    <span className="home-level-bar" style={{ "--progress": doubleLevel % 1 } as CSSProperties} />
  </div>
);
