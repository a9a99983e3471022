/*
 * Runs a game without any interface: a dealer fills the tray, drops change board, combo and score,
 * and an emptied tray is refilled at once. The caller chooses the moves and marks each with its
 * piece; nothing here checks that a move fits.
 */
import { GameRoundConfig, getRound } from "../../config/records/game-round-config";
import { emptyBoard } from "../rules/board-cells";
import { boardAfterDrop } from "../rules/board-helper";
import type { CandidateData } from "../rules/candidate-data";
import type { Deal, Dealer } from "../rules/dealer";
import type { MatchedData } from "../rules/matched-data";
import { WipedData } from "../rules/wiped-data";
import type { PlayedGame } from "./play-game";

interface Piece {
  readonly shape: CandidateData;
  used: boolean;
}

/** An endless game by the bare rules, without holder slot, turns and props. */
export class RulesGame implements PlayedGame<Piece> {
  board = emptyBoard;
  tray: readonly Piece[] = [];
  score = 0;
  step = 0;
  private combo = 0;

  constructor(
    private readonly dealer: Dealer,
    private readonly didRefill: (deal: Deal) => void,
  ) {
    // The first tray is dealt during construction, so the callback runs before the caller holds
    // the game.
    this.refill();
  }

  drop(piece: Piece, matched: MatchedData): void {
    piece.used = true;
    // Must come before the board is replaced, as the full lines are judged on the old board plus
    // the piece.
    const wiped = WipedData.create(this.board, matched);
    this.combo = wiped.willWipe ? this.combo + 1 : 0;
    this.board = boardAfterDrop(this.board, wiped, matched);
    // The round is that of the score before this drop. A second wipe in a row with one line adds
    // 10 × 2 × round.
    this.score += this.round * (wiped.willWipe ? wiped.calculateScore(this.combo) : matched.shape.score);
    this.step++;
    // Comes last because the deal depends on the new board, score and step.
    if (this.tray.every(({ used }) => used)) this.refill();
  }

  private get round(): number {
    return getRound(GameRoundConfig.fallback, this.score);
  }

  private refill(): void {
    const deal = this.dealer.deal({ cells: this.board, progress: this.round, step: this.step });
    this.tray = deal.shapes.map((shape) => ({ shape, used: false }));
    this.didRefill(deal);
  }
}
