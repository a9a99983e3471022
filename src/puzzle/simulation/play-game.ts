import type { BoardCells } from "../rules/board-cells";
import type { CandidateData } from "../rules/candidate-data";
import { gapsOf } from "../rules/line-gaps";
import { MatchedData } from "../rules/matched-data";
import { chooseMove } from "./simple-player";

interface PlayedPiece {
  readonly shape: CandidateData;
  readonly used: boolean;
}

/** As much of a running game as its player needs. */
export interface PlayedGame<Piece extends PlayedPiece> {
  readonly board: BoardCells;
  readonly tray: readonly Piece[];
  drop(piece: Piece, matched: MatchedData): unknown;
}

/** No player lasts that long where the dealing is right. */
const maxDrops = 100_000;

/** Plays until nothing fits any more. */
export function playGame<Piece extends PlayedPiece>(game: PlayedGame<Piece>): void {
  for (let drops = 0; drops < maxDrops; drops++) {
    const pieces = game.tray.filter(({ used }) => !used);
    const move = chooseMove(
      gapsOf(game.board),
      pieces.map(({ shape }) => shape),
    );
    const piece = pieces.find(({ shape }) => shape === move?.shape);
    if (!move || !piece) return;
    game.drop(piece, new MatchedData(move.shape, move.row, move.col, true));
  }
  throw new Error(`The game doesn't end after ${maxDrops} drops`);
}
