import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import type { Rect } from "../canvas/geometry";
import { SettingStore } from "../config/setting-store";
import type { GameEngine } from "../puzzle/engine/game-engine";
import "./game-debug-info.css";

interface GameDebugInfoProps {
  engine: GameEngine;
  /** With its frame. */
  board: Rect;
}

/** How the tray was dealt, between bar and board. */
export const GameDebugInfo = observer(({ engine, board }: GameDebugInfoProps) => {
  if (!Injector.provide(SettingStore).debugDifficultyVisible) return null;
  const { left, top, width } = board;
  return (
    <p className="game-debug-info" style={{ left, width, bottom: `calc(100% - ${top}px)` }}>
      {dealingText(engine)}
    </p>
  );
});

/** Only endless games look at the board: for the others, half of it stays empty. */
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
