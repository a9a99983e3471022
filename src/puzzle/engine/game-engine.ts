import { action, computed, observable, observableRef, reaction } from "mobx";
import type { ReportError } from "../../base/report-error";
import { type BoardCells, emptyBoard } from "../rules/board-cells";
import { boardAfterDrop, getMatched } from "../rules/board-helper";
import type { Dealer } from "../rules/dealer";
import type { GameData } from "../rules/game-data";
import type { MatchedData } from "../rules/matched-data";
import { WipedData } from "../rules/wiped-data";
import type { Drop, GameHost } from "./game-host";
import type { HolderRules } from "./holder-rules";
import { canPay, type Purse, pay } from "./purse";
import { emptySlot, holderSlot, TrayPiece } from "./tray-piece";

/** How the running game is tuned. */
export interface EngineTuning {
  /** The round, with the share of it that this score has made: 2.5 is halfway through the second round. */
  getProgress(score: number): number;
  getRotatePropertyPrice(usedCount: number): number;
  getRefreshPropertyPrice(usedCount: number): number;
  /** The block style in which the next piece is dealt. */
  nextStyle(): number;
}

interface EngineServices {
  readonly dealer: Dealer;
  readonly purse: Purse;
  readonly tuning: EngineTuning;
  readonly holder: HolderRules;
  readonly reportError: ReportError;
}

/**
 * One running classic puzzle: its board, its tray, its score, and every rule that changes them. It draws nothing,
 * stores nothing and waits for nothing. Other modes override what is protected: the worth of a drop, the place on
 * the difficulty curve, and how a move ends.
 */
export class GameEngine {
  @observableRef accessor board: BoardCells = emptyBoard;
  /** The tray's three pieces, then the holder slot's, which counts as used while the slot is empty. */
  @observableRef accessor pieces: readonly TrayPiece[] = [];
  @observable accessor score = 0;
  /** Pieces placed in this game. */
  @observable accessor step = 0;
  @observable accessor isOver = false;
  /** The player wants to turn pieces; whether they may is `rotateMode`. */
  @observable accessor wantsRotate = false;
  @observable accessor rotatePropertyUsedCount = 0;
  @observable accessor refreshPropertyUsedCount = 0;
  /** Drops in a row that wiped lines. */
  combo = 0;

  /** Releases what the engine follows. */
  readonly dispose: () => void;

  constructor(
    protected readonly host: GameHost,
    protected readonly services: EngineServices,
  ) {
    this.dispose = reaction(
      () => this.rotateMode,
      (mayTurn) => {
        if (!mayTurn) this.turnBack();
      },
    );
  }

  /** What the player can pay with. */
  get purse(): Purse {
    return this.services.purse;
  }

  /** The round, with the share of it that is already scored. */
  @computed get roundProgress(): number {
    return this.services.tuning.getProgress(this.score);
  }

  @computed get round(): number {
    return Math.floor(this.roundProgress);
  }

  /** Every gain is multiplied by the round in which it was made. */
  get scoreMultiple(): number {
    return this.round;
  }

  @computed get rotatePrice(): number {
    return this.services.tuning.getRotatePropertyPrice(this.rotatePropertyUsedCount);
  }

  @computed get refreshPrice(): number {
    return this.services.tuning.getRefreshPropertyPrice(this.refreshPropertyUsedCount);
  }

  @computed get canPayRotate(): boolean {
    return canPay(this.purse, "rotate", this.rotatePrice);
  }

  @computed get canPayRefresh(): boolean {
    return canPay(this.purse, "refresh", this.refreshPrice);
  }

  @computed get rotateMode(): boolean {
    return this.wantsRotate && this.canPayRotate;
  }

  get tray(): readonly TrayPiece[] {
    return this.pieces.slice(0, holderSlot);
  }

  get held(): TrayPiece | undefined {
    return this.pieces[holderSlot];
  }

  /** The game ended although a turn would have gone on, had the player been able to pay for it. */
  get shortOfRotate(): boolean {
    return this.isOver && this.wantsRotate && this.wouldTurnHelp();
  }

  /** Begins a game, or takes it up where it was left. */
  @action start(data: GameData): void {
    this.board = data.currentBoardData;
    this.score = data.score;
    this.step = data.step;
    this.rotatePropertyUsedCount = data.rotatePropertyUsedCount;
    this.refreshPropertyUsedCount = data.refreshPropertyUsedCount;
    this.combo = 0;
    this.isOver = false;
    this.services.dealer.restoreFromCache(data.puzzleStageAmount, data.step);
    this.pieces = this.readPieces(data.currentCandidateList);
    // A skin with one look for all blocks leaves no styles behind.
    if (this.tray.every((piece) => piece.isPlain)) this.restyle();
    this.wipeFullLines();
    this.settle();
  }

  /** The piece lands where it fits. */
  @action drop(piece: TrayPiece, matched: MatchedData): Drop {
    const { round } = this;
    piece.used = true;
    this.payForTurn(piece);

    const wiped = WipedData.create(this.board, matched);
    this.combo = wiped.willWipe ? this.combo + 1 : 0;
    const points = this.pointsOf(matched, wiped) * this.scoreMultiple;
    this.score += points;
    this.step += 1;
    this.board = boardAfterDrop(this.board, wiped, matched);

    const drop = { matched, wiped, combo: this.combo, points };
    this.host.didDrop(drop);
    if (wiped.willWipe) this.host.didWipe(wiped, this.combo);
    if (this.round > round) this.host.didCompleteRound(round);
    this.settle();
    return drop;
  }

  /** Whether the empty holder slot would take a piece. */
  get canPark(): boolean {
    return this.held?.used === true && this.services.holder.status(false) !== "lock";
  }

  /** The piece moves to the holder slot. */
  @action park(piece: TrayPiece): void {
    const held = new TrayPiece(holderSlot, piece.dealt);
    held.shape = piece.shape;
    piece.used = true;
    this.pieces = [...this.tray, held];
    this.host.didPay("holder", this.services.holder.onMoveIn());
    this.settle();
  }

  /** A quarter turn. Only one piece at a time stays turned. */
  @action turn(piece: TrayPiece): void {
    piece.shape = piece.shape.rotate();
    for (const other of this.pieces) if (other !== piece) other.turnBack();
    this.settle();
  }

  /** The refresh prop: a whole new tray, of which more fits. */
  @action useRefreshProperty(): void {
    const price = this.refreshPrice;
    this.refreshPropertyUsedCount += 1;
    this.host.didPay("refresh", pay(this.purse, "refresh", price));
    this.refill(true);
    this.settle();
  }

  /** The game goes on after its end: these cells have lost one count. */
  @action reborn(cleared: readonly number[]): void {
    this.isOver = false;
    this.board = this.board.map((cell, index) => (cleared.includes(index) ? cell.wipeOnce() : cell));
    this.settle();
  }

  /** Gives the pieces styles of another skin. */
  @action restyle(): void {
    for (const piece of this.tray) piece.restyle(this.services.tuning.nextStyle());
  }

  /** What a saved game needs of the running one. */
  save() {
    return {
      currentBoardData: this.board,
      currentCandidateList: this.pieces.map(String),
      score: this.score,
      step: this.step,
      rotatePropertyUsedCount: this.rotatePropertyUsedCount,
      refreshPropertyUsedCount: this.refreshPropertyUsedCount,
      puzzleStageAmount: this.services.dealer.stageAmount,
    } satisfies Partial<GameData>;
  }

  /** What a drop is worth before it is multiplied. */
  protected pointsOf(matched: MatchedData, wiped: WipedData): number {
    return wiped.willWipe ? wiped.calculateScore(this.combo) : matched.shape.score;
  }

  /** Where the game is on its difficulty curve. */
  protected get progress(): number {
    return this.round;
  }

  /** Brings the tray in line with the board, and ends the game when nothing is left to do. */
  protected settle(): void {
    if (this.tray.every((piece) => piece.used)) this.refill(false);
    for (const piece of this.pieces) {
      piece.disabled = !piece.used && getMatched(this.board, piece.shape, 1).length === 0;
    }
    this.isOver = this.isStuck();
    this.host.didSettle();
    if (this.isOver) this.host.didEnd();
  }

  /** A tray that can't be read is dealt anew, and a game that was saved without a holder slot gets an empty one. */
  private readPieces(texts: readonly string[]): TrayPiece[] {
    try {
      const saved = texts.length === holderSlot ? [...texts, emptySlot] : texts;
      return saved.map((text, slot) => TrayPiece.fromString(slot, text));
    } catch (error) {
      this.services.reportError(error, "Candidate.fromString");
      return [];
    }
  }

  /** Lines that are full in a loaded board go at once, for nothing. */
  private wipeFullLines(): void {
    const wiped = WipedData.create(this.board);
    if (!wiped.willWipe) return;
    this.board = boardAfterDrop(this.board, wiped);
    this.host.didWipe(wiped, this.combo);
  }

  private isStuck(): boolean {
    const left = this.pieces.filter((piece) => !piece.used);
    if (left.some((piece) => !piece.disabled)) return false;
    if (left.length === 1 && this.canPark) return false;
    return !this.rotateMode || !this.wouldTurnHelp();
  }

  private wouldTurnHelp(): boolean {
    return this.pieces.some((piece) => piece.canRotate(this.board));
  }

  private refill(forceCanFill: boolean): void {
    const deal = this.services.dealer.deal({
      cells: this.board,
      holderPiece: this.held?.used === false ? this.held.shape : undefined,
      progress: this.progress,
      step: this.step,
      forceCanFill,
    });
    const dealt = deal.shapes.map(
      (shape, slot) => new TrayPiece(slot, shape.changeBlockStyle(this.services.tuning.nextStyle())),
    );
    this.pieces = [...dealt, this.held ?? TrayPiece.fromString(holderSlot, emptySlot)];
    this.host.didRefill(deal);
  }

  /** A piece that was turned and is placed so costs one turn. */
  private payForTurn(piece: TrayPiece): void {
    if (!piece.isTurned) return;
    const price = this.rotatePrice;
    this.rotatePropertyUsedCount += 1;
    this.host.didPay("rotate", pay(this.purse, "rotate", price));
  }

  @action private turnBack(): void {
    for (const piece of this.pieces) piece.turnBack();
    if (!this.isOver) this.settle();
  }
}
