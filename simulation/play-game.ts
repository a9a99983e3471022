import type { GameEngine } from "../src/puzzle/engine/game-engine";
import { MatchedData } from "../src/puzzle/rules/matched-data";
import { chooseMove, type Player } from "./simple-player";

/** Longer than any game if the pieces are dealt correctly. */
const maxMoves = 100_000;

/** Plays to the end, without rotating pieces or using props. If no piece fits, one goes to the holder slot if possible. */
export function playGame(engine: GameEngine, player: Player): void {
  for (let moves = 0; !engine.isOver; moves++) {
    if (moves === maxMoves) throw new Error(`The game doesn't end after ${maxMoves} moves`);
    const pieces = engine.pieces.filter(({ used }) => !used);
    const move = chooseMove(engine.board, pieces, player);
    if (move) {
      const { row, col } = move.placement;
      engine.drop(move.piece, new MatchedData(move.piece.shape, row, col, true));
    } else if (pieces[0] && engine.canPark) {
      engine.park(pieces[0]);
    } else {
      throw new Error("The game isn't over, but no move is possible");
    }
  }
}
