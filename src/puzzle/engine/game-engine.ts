import { action, computed, observable, observableRef, reaction } from "mobx";
import type { ReportError } from "../../base/report-error";
import { getRefreshPropertyPrice, getRotatePropertyPrice } from "../../config/records/game-property-config";
import type { FileLog } from "../../reporting/logger-file";
import { type BoardCells, emptyBoard } from "../rules/board-cells";
import { boardAfterDrop, getMatched } from "../rules/board-helper";
import type { Deal } from "../rules/dealer";
import type { GameData } from "../rules/game-data";
import { type CollectedItem, collectedItems, itemsOn } from "../rules/items";
import type { MatchedData } from "../rules/matched-data";
import { reviveArea } from "../rules/revive-area";
import { WipedData } from "../rules/wiped-data";
import { engineStatus } from "./engine-status";
import type { Drop, GameHost, Outcome } from "./game-host";
import type { GameTuning, TrayDealer } from "./game-tuning";
import type { HolderRules } from "./holder-rules";
import { canPay, type Purse, pay } from "./purse";
import { emptySlot, holderSlot, TrayPiece } from "./tray-piece";

interface EngineServices {
  readonly dealer: TrayDealer;
  readonly purse: Purse;
  readonly tuning: GameTuning;
  /** Missing in modes without a holder slot. */
  readonly holder?: HolderRules;
  readonly reportError: ReportError;
  /** Missing in modes that keep no log of their games. */
  readonly loggerFile?: FileLog;
}

/**
 * One running classic puzzle: its board, its tray, its score, and every rule that changes them. It draws nothing,
 * stores nothing and waits for nothing. Modes differ in their tuning, their dealer and their host.
 */
export class GameEngine {
  @observableRef accessor board: BoardCells = emptyBoard;
  /** The tray's three pieces, followed by the one in the holder slot, which counts as used while the slot is empty. */
  @observableRef accessor pieces: readonly TrayPiece[] = [];
  /** How the tray was last filled. `undefined` if a saved game was continued with its own tray. */
  @observableRef accessor deal: Deal | undefined;
  @observable accessor score = 0;
  /** How many pieces have been placed in this game. */
  @observable accessor step = 0;
  /** `undefined` while the game is running. */
  @observable accessor outcome: Outcome | undefined;
  /** Whether the player has turned rotation on; `rotateMode` says whether they can pay for it. */
  @observable accessor wantsRotate = false;
  @observable accessor rotatePropertyUsedCount = 0;
  @observable accessor refreshPropertyUsedCount = 0;
  /** How many drops in a row have wiped lines. */
  combo = 0;

  /** Stops following the player's coins and props. */
  readonly dispose: () => void;

  constructor(
    private readonly host: GameHost,
    private readonly services: EngineServices,
  ) {
    // A game may only be running because the player could pay for a rotation or for the holder slot.
    this.dispose = reaction(
      () => `${this.rotateMode} ${services.holder?.status(false)}`,
      () => {
        if (!this.isOver && this.pieces.length > 0) this.settle();
      },
    );
  }

  get isOver(): boolean {
    return this.outcome !== undefined;
  }

  /** What the player can pay with. */
  get purse(): Purse {
    return this.services.purse;
  }

  /** The current round, plus the share of it that is already scored. */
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
    return getRotatePropertyPrice(this.services.tuning.prices(), this.rotatePropertyUsedCount);
  }

  @computed get refreshPrice(): number {
    return getRefreshPropertyPrice(this.services.tuning.prices(), this.refreshPropertyUsedCount);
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

  /** Whether the game ended only because the player couldn't pay for a rotation that would have helped. */
  get shortOfRotate(): boolean {
    return this.outcome === "lost" && this.wantsRotate && this.wouldTurnHelp();
  }

  /** Starts a new game, or continues a saved one. */
  @action start(data: GameData): void {
    this.board = data.currentBoardData;
    this.score = data.score;
    this.step = data.step;
    this.rotatePropertyUsedCount = data.rotatePropertyUsedCount;
    this.refreshPropertyUsedCount = data.refreshPropertyUsedCount;
    this.combo = 0;
    this.outcome = undefined;
    this.deal = undefined;
    this.services.dealer.restoreFromCache(data.puzzleStageAmount, data.step);
    this.pieces = this.readPieces(data.currentCandidateList);
    // Pieces have no styles if the last skin used the same look for all blocks.
    if (this.tray.every((piece) => piece.isPlain)) this.restyle();
    this.wipeFullLines();
    this.settle();
  }

  /** Places a piece where it fits. */
  @action drop(piece: TrayPiece, matched: MatchedData): Drop {
    const { round, board: before } = this;
    piece.used = true;
    this.payForTurn(piece);

    const wiped = WipedData.create(this.board, matched);
    this.combo = wiped.willWipe ? this.combo + 1 : 0;
    const points = this.worth(matched, wiped) * this.scoreMultiple;
    this.score += points;
    this.step += 1;
    this.board = boardAfterDrop(this.board, wiped, matched);

    const drop = { before, matched, wiped, combo: this.combo, points };
    this.host.didDrop?.(drop);
    this.host.didCollect?.(collectedItems(drop));
    if (wiped.willWipe) this.host.didWipe?.(wiped, this.combo);
    if (this.round > round) this.host.didCompleteRound?.(round);
    this.settle();
    return drop;
  }

  /** Whether the holder slot is empty and available. */
  get canPark(): boolean {
    const { holder } = this.services;
    return holder !== undefined && this.held?.used === true && holder.status(false) !== "lock";
  }

  /** Moves a piece to the holder slot. */
  @action park(piece: TrayPiece): void {
    const { holder } = this.services;
    if (!holder) return;
    const held = new TrayPiece(holderSlot, piece.dealt, piece);
    held.shape = piece.shape;
    piece.used = true;
    this.pieces = [...this.tray, held];
    const coins = holder.onMoveIn();
    this.host.didPay?.("holder", coins);
    this.settle();
  }

  /** Rotates a piece by a quarter turn. Only one piece at a time stays rotated. */
  @action turn(piece: TrayPiece): void {
    piece.shape = piece.shape.rotate();
    for (const other of this.pieces) if (other !== piece) other.turnBack();
    this.host.didTurn?.();
    this.settle();
  }

  /** Uses the refresh prop: a new tray, of which more pieces fit. */
  @action useRefreshProperty(): void {
    const coins = pay(this.purse, "refresh", this.refreshPrice);
    this.refreshPropertyUsedCount += 1;
    this.host.didPay?.("refresh", coins);
    this.refill(true);
    this.settle();
  }

  /** Continues a lost game after clearing the middle of its board. Returns the items that were there. */
  @action reborn(): readonly CollectedItem[] {
    const items = itemsOn(this.board, reviveArea);
    this.outcome = undefined;
    this.board = this.board.map((cell, index) => (reviveArea.includes(index) ? cell.wipeOnce() : cell));
    this.host.didCollect?.(items);
    this.settle();
    return items;
  }

  /** Takes everything off the board of a game that was won. */
  @action clearBoard(): void {
    this.board = emptyBoard;
  }

  /** Gives the pieces new styles after the skin has changed. */
  @action restyle(): void {
    for (const piece of this.tray) piece.restyle(this.services.tuning.nextStyle());
  }

  /** The engine's part of a saved game. */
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

  /** Updates the tray for the current board, and ends the game if no move is left. */
  @action settle(): void {
    // Pieces that the player can't rotate any more may fit as they were dealt.
    if (!this.rotateMode) this.turnAllBack();
    const { isWon, isNeverLost } = this.services.tuning;
    const hasWon = isWon?.() === true;
    if (!hasWon && this.tray.every((piece) => piece.used)) this.refill(false);
    for (const piece of this.pieces) {
      piece.disabled = !piece.used && getMatched(this.board, piece.shape, 1).length === 0;
    }
    if (hasWon) this.outcome = "won";
    else this.outcome = !isNeverLost && this.isStuck() ? "lost" : undefined;
    const label = this.outcome === "lost" ? "gameOver" : "checkAvailBlocks";
    this.services.loggerFile?.log(engineStatus(label, this.board, this.pieces));
    this.host.didSettle?.();
    if (this.outcome) this.host.didEnd?.(this.outcome);
  }

  private turnAllBack(): void {
    const wasTurned = this.pieces.some((piece) => !piece.used && piece.isTurned);
    for (const piece of this.pieces) piece.turnBack();
    if (wasTurned) this.host.didTurnBack?.();
  }

  /** An unreadable tray is dealt again, and a game that was saved without a holder slot gets an empty one. */
  private readPieces(texts: readonly string[]): TrayPiece[] {
    try {
      if (texts.length > holderSlot + 1) throw new Error(`A tray of ${texts.length} pieces`);
      const saved = texts.length === holderSlot ? [...texts, emptySlot] : texts;
      return saved.map((text, slot) => TrayPiece.fromString(slot, text));
    } catch (error) {
      this.services.reportError(error, "Candidate.fromString");
      return [];
    }
  }

  /** Lines that are already full in a loaded board are wiped without points. */
  private wipeFullLines(): void {
    const wiped = WipedData.create(this.board);
    if (!wiped.willWipe) return;
    this.board = boardAfterDrop(this.board, wiped);
    this.host.didWipe?.(wiped, this.combo);
  }

  private worth({ shape }: MatchedData, wiped: WipedData): number {
    if (!wiped.willWipe) return shape.score;
    return this.services.tuning.wipesEarnNothing ? 0 : wiped.calculateScore(this.combo);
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
      round: this.round,
      step: this.step,
      forceCanFill,
    });
    const dealt = deal.shapes.map(
      (shape, slot) => new TrayPiece(slot, shape.changeBlockStyle(this.services.tuning.nextStyle())),
    );
    this.pieces = [...dealt, this.held ?? TrayPiece.fromString(holderSlot, emptySlot)];
    this.deal = deal;
    this.host.didRefill?.(deal);
  }

  /** Placing a rotated piece costs one rotation. */
  private payForTurn(piece: TrayPiece): void {
    if (!piece.isTurned) return;
    const coins = pay(this.purse, "rotate", this.rotatePrice);
    this.rotatePropertyUsedCount += 1;
    this.host.didPay?.("rotate", coins);
  }
}
