import type { Carrier } from "../../canvas/carrier";
import type { GameObj } from "../../canvas/game-obj";
import type { Point } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { CasualCandidate } from "./casual-candidate";
import { ColourWave } from "./colour-wave";
import type { Scene } from "./scene";
import { TraySlots } from "./tray-slots";

/** In pixels: how far the light around a held piece reaches. */
const rim = 30;

/** The tray under the board, and all pieces of the level, wherever they are. */
export class BlockJigsawCandidateList implements GameObj {
  readonly slots: TraySlots;
  private readonly candidates: readonly CasualCandidate[];

  constructor(scene: Scene, carrier: Carrier) {
    this.slots = new TraySlots(scene.level, scene.layout, scene.stage);
    carrier.reserve((this.slots.longest * (scene.layout.cellWidth + 1)) / 2 + rim);
    this.candidates = scene.level.pieces.map(
      (piece) => new CasualCandidate(scene, piece, this.slots, carrier),
    );
  }

  dispose(): void {
    for (const candidate of this.candidates) candidate.dispose();
  }

  startEntryAnim(): void {
    for (const candidate of this.candidates) candidate.startEntryAnim();
  }

  /** The piece whose slot contains this point. */
  waitingAt(point: Point): CasualCandidate | undefined {
    return this.candidateOf(this.slots.pieceAt(point));
  }

  candidateOf(piece: JigsawPiece | undefined): CasualCandidate | undefined {
    return piece && this.candidates[piece.index];
  }

  /** Moves the pieces that have been placed or sent back. */
  follow(): void {
    for (const candidate of this.candidates) candidate.follow();
    this.slots.scroll.follow();
  }

  /** Shows in a wave from the last piece that all pieces have taken its colour. */
  changeToLastDropStyle(stage: Stage, last: JigsawPiece): void {
    const { shape, place } = last;
    if (!place) return;
    const middle = {
      row: place.row + Math.floor(shape.rows / 2),
      col: place.col + Math.floor(shape.cols / 2),
    };
    const wave = new ColourWave(stage, middle);
    for (const candidate of this.candidates) if (candidate.piece !== last) candidate.recolour(wave);
  }

  /** Draws the pieces on the board for pictures of it elsewhere. */
  renderAtRest(canvas: CanvasRenderingContext2D): void {
    for (const candidate of this.candidates) if (candidate.piece.place) candidate.renderAtRest(canvas);
  }

  /** Draws the pieces that rest on the board. */
  renderResting(canvas: CanvasRenderingContext2D): void {
    for (const candidate of this.candidates) if (candidate.isResting) candidate.render(canvas);
  }

  /** Draws the pieces that are in the tray or moving. */
  render(canvas: CanvasRenderingContext2D): void {
    for (const candidate of this.candidates) if (!candidate.isResting) candidate.render(canvas);
  }

  /** Draws the tray's background. */
  renderBackground(canvas: CanvasRenderingContext2D): void {
    const { left, top, width, height } = this.slots.area;
    const background = canvas.createLinearGradient(0, top, 0, top + height);
    background.addColorStop(0, "#180f27b3");
    background.addColorStop(0.5, "#1f0e3bb3");
    background.addColorStop(1, "#180f27b3");
    canvas.fillStyle = background;
    canvas.fillRect(left, top, width, height);
    canvas.fillStyle = "#3e2664b3";
    canvas.fillRect(left, top - 1, width, 2);
    canvas.fillRect(left, top + height - 1, width, 2);
  }
}
