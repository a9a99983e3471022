import { lerp } from "../../base/numbers";
import { centreOf, type Rect } from "../../canvas/geometry";
import type { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import { traySlots } from "../../puzzle/canvas/tray/tray-slots";
import type { GameEngine } from "../../puzzle/engine/game-engine";
import { getMatched } from "../../puzzle/rules/board-helper";
import { MatchedData } from "../../puzzle/rules/matched-data";

const steps = 8;
const framesAfter = 10;

/** A finger drags the first piece that fits to the first place where it does. */
export async function playMove(
  game: PuzzleGame,
  { board, tray }: GameEngine,
  nextFrame: () => Promise<void>,
): Promise<void> {
  const piece = tray.find(({ used, disabled }) => !used && !disabled);
  const [place] = piece ? getMatched(board, piece.shape, 1) : [];
  if (!piece || !place || !game.objects) return;
  const { scene, board: shown } = game.objects;
  const { cellWidth } = scene.layout;
  const start = centreOf(traySlots(scene.layout).slots[piece.slot] as Rect);
  const target = shown.centreAt(new MatchedData(piece.shape, place.row, place.col, true));
  const end = { x: target.x, y: target.y + 2 * cellWidth + (piece.shape.rows * (cellWidth + 1)) / 2 };

  game.onPanStart(start);
  await nextFrame();
  for (let step = 1; step <= steps; step++) {
    game.onPanUpdate({ x: lerp(start.x, end.x, step / steps), y: lerp(start.y, end.y, step / steps) });
  }
  await nextFrame();
  game.onPanEnd();
  for (let frame = 0; frame < framesAfter; frame++) await nextFrame();
}
