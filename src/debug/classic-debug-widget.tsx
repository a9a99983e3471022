import { observer } from "mobx-react-lite";
import type { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { GameDebugInfo } from "./game-debug-info";
import { GameTestButton } from "./game-test-button";

interface ClassicDebugWidgetProps {
  game: PuzzleGame;
  /** What many quick taps on the score do. */
  onLeft: () => void;
  onRight?: () => void;
}

/** What testers see and touch over a classic game. */
export const ClassicDebugWidget = observer(({ game, onLeft, onRight }: ClassicDebugWidgetProps) => {
  const { objects, places } = game;
  const engine = objects?.scene.engine;
  // Without pieces, the saved game is still to be taken up.
  if (!engine?.pieces.length || !places?.score) return null;
  const { left, top, width, height } = places.score;
  const half = width / 2;
  /** The way out of the game lies in the left half, and stays free. */
  const wayOut = height;
  return (
    <>
      <GameDebugInfo engine={engine} board={places.board} />
      <GameTestButton area={{ left: left + wayOut, top, width: half - wayOut, height }} action={onLeft} />
      {onRight && <GameTestButton area={{ left: left + half, top, width: half, height }} action={onRight} />}
    </>
  );
});
