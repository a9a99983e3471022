import type { ReactNode } from "react";
import type { Rect } from "../canvas/geometry";
import { DialogUtils } from "../kit/dialog-utils";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "./game-debug-btn.css";

interface GameDebugBtnProps {
  board: Rect;
  /** The rows of the dialog that it opens. */
  children: (close: () => void) => ReactNode;
}

/** Opens the testers' tools for a running game. */
export const GameDebugBtn = ({ board, children }: GameDebugBtnProps) => (
  <div className="game-debug-btn" style={{ top: board.top + board.height }}>
    <TapEffectBtn onTap={() => DialogUtils.showSimpleDialog((close) => children(close))}>Debug</TapEffectBtn>
  </div>
);
