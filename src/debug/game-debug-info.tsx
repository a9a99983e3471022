import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import type { Rect } from "../canvas/geometry";
import { SettingStore } from "../config/setting-store";
import type { GameEngine } from "../puzzle/engine/game-engine";
import "./game-debug-info.css";

interface GameDebugInfoProps {
  engine: GameEngine;
  /** Including its frame. */
  board: Rect;
}

/** Shows between bar and board how the tray was dealt. */
export const GameDebugInfo = observer(({ engine, board }: GameDebugInfoProps) => {
  if (!Injector.provide(SettingStore).debugDifficultyVisible) return null;
  const { left, top, width } = board;
  return (
    <p className="game-debug-info" style={{ left, width, bottom: `calc(100% - ${top}px)` }}>
      {dealingText(engine)}
    </p>
  );
});

/** Only endless games take the board into account when dealing: in others, half of the values are missing. */
export function dealingText({ step, deal }: Pick<GameEngine, "step" | "deal">): string {
  const { level, generated, replaced } = deal ?? {};
  const list = (items: readonly unknown[] = []) => items.join("#") || "--";
  return [
    `step:${step} diff:${level?.name ?? "--"}`,
    `blocks:${list(generated?.candidates)}`,
    `position:${list(generated?.positions)}`,
    `filled:${generated?.filledCount ?? 0} strategy:${generated?.strategy ?? "--"}`,
    `random:${list(replaced)}`,
  ].join(" · ");
}
