import { observer } from "mobx-react-lite";
import type { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { GameDebugInfo } from "./game-debug-info";
import { GameTestButton } from "./game-test-button";

interface ClassicDebugWidgetProps {
  game: PuzzleGame;
  /** Called after many quick taps on the left or right half of the score. */
  onLeft: () => void;
  onRight?: () => void;
}

/** The testers' tools on top of a classic game. */
export const ClassicDebugWidget = observer(({ game, onLeft, onRight }: ClassicDebugWidgetProps) => {
  const { objects, places } = game;
  const engine = objects?.scene.engine;
  // Without pieces, the saved game hasn't been restored yet.
  if (!engine?.pieces.length || !places?.score) return null;
  const { left, top, width, height } = places.score;
  const half = width / 2;
  /** The left half contains the back button, which stays free. */
  const backButtonWidth = height;
  return (
    <>
      <GameDebugInfo engine={engine} board={places.board} />
      <GameTestButton
        area={{ left: left + backButtonWidth, top, width: half - backButtonWidth, height }}
        action={onLeft}
      />
      {onRight && <GameTestButton area={{ left: left + half, top, width: half, height }} action={onRight} />}
    </>
  );
});
