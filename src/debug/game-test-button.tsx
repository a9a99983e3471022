/*
 * Lays an unlabelled div over the given area and counts the taps on it. The count lives in a ref,
 * so tapping renders nothing.
 */
import { useRef } from "react";
import { systemClock } from "../base/clock";
import type { Rect } from "../canvas/geometry";
import { TapRun } from "../home/tap-run";
import "./game-test-button.css";

interface GameTestButtonProps {
  area: Rect;
  action: () => void;
}

const newRun = () => new TapRun(systemClock, 10);

/** An invisible button that acts on the twelfth quick tap. */
export function GameTestButton({ area, action }: GameTestButtonProps) {
  const run = useRef(newRun());
  const tap = () => {
    if (!run.current.tap()) return;
    // A fresh run comes first, so acting again takes the full number of taps.
    run.current = newRun();
    action();
  };
  return <div className="game-test-button" style={{ ...area }} onClick={tap} />;
}
