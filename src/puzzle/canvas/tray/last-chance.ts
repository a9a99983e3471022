import type { GameEngine } from "../../engine/game-engine";
import type { TrayPiece } from "../../engine/tray-piece";

interface LastChance {
  readonly turn?: TrayPiece | undefined;
  readonly park?: TrayPiece | undefined;
}

type Game = Pick<GameEngine, "tray" | "board" | "isOver" | "rotateMode" | "canPark">;

/** Returns what a player whose whole tray fits nowhere can still do: rotate a piece, or otherwise park one. */
export function lastChance(engine: Game): LastChance {
  const left = engine.tray.filter((piece) => !piece.used);
  if (engine.isOver || left.some((piece) => !piece.disabled)) return {};
  const turn = engine.rotateMode ? left.find((piece) => piece.canRotate(engine.board)) : undefined;
  return turn || !engine.canPark ? { turn } : { park: left[0] };
}
