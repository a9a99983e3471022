import { argbToCss } from "../../../base/colour";
import type { GameObj } from "../../../canvas/game-obj";
import type { Point, Rect } from "../../../canvas/geometry";
import type { Drop } from "../../engine/game-host";
import type { TrayPiece } from "../../engine/tray-piece";
import type { BlockData } from "../../rules/block-data";
import { getMatchedData } from "../../rules/board-helper";
import type { CollectedItem } from "../../rules/items";
import type { MatchedData } from "../../rules/matched-data";
import { centreOnBoard } from "../game-layout";
import type { Scene } from "../scene";
import type { Candidate } from "../tray/candidate";
import { BlockGlow } from "./block-glow";
import { BoardBackground } from "./board-background";
import { DropPreview } from "./board-drop-preview";
import { BoardHint } from "./board-hint";
import { BoardVeil } from "./board-veil";
import { BoardWipes } from "./board-wipes";

/** The held piece hides most of its ghost, and the rest has to be visible on dark boards too. */
const ghostOpacity = 0.6;

/** The 10 × 10 board: the engine's cells, and everything that moves on them. */
export class Board implements GameObj {
  private readonly rects: readonly Rect[];
  private readonly background: BoardBackground;
  private readonly glow: BlockGlow;
  private readonly preview: DropPreview;
  private readonly onlyPlace: BoardHint;
  private readonly wipes: BoardWipes;
  private readonly veil: BoardVeil;

  constructor(
    private readonly scene: Scene,
    above: Scene,
  ) {
    this.rects = scene.layout.cellRects;
    this.background = new BoardBackground(scene);
    this.glow = new BlockGlow(scene, this.rects);
    this.preview = new DropPreview(scene);
    this.onlyPlace = new BoardHint(scene);
    this.wipes = new BoardWipes(above, this.rects);
    this.veil = new BoardVeil(scene, this.boardRect);
  }

  /** The board with its frame. */
  get boardRect(): Rect {
    return this.background.rect;
  }

  /** Where a held piece would land. */
  placeUnder({ piece, viewport }: Pick<Candidate, "piece" | "viewport">): MatchedData {
    const { engine, layout } = this.scene;
    const { boardRect, cellWidth } = layout;
    const offset = { x: viewport.left - boardRect.left, y: viewport.top - boardRect.top };
    return getMatchedData(engine.board, piece.shape, offset, cellWidth);
  }

  /** The middle of a piece that has landed. */
  centreAt(matched: MatchedData): Point {
    return centreOnBoard(this.scene.layout, matched.shape, matched);
  }

  /** Shows what would happen if a piece landed there. */
  hover(matched: MatchedData | undefined): void {
    this.preview.show(matched);
  }

  /** Marks the place of a piece that fits in only one, until the piece is dropped. */
  hint(piece: TrayPiece | undefined): void {
    this.onlyPlace.show(piece);
  }

  /** Shows what a drop did to the board. */
  showDrop(drop: Drop): void {
    const { board } = this.scene.engine;
    this.glow.land([...drop.matched.coveredCells().keys()].filter((index) => board[index]?.isFilled));
    this.wipes.showDrop(drop);
  }

  /** Opens the veil over a lost game. It stays until the game continues or a new one starts. */
  startGameOverAnimation(onFinish: () => void): void {
    this.veil.open(onFinish);
  }

  /** Clears the middle of a lost game's board with a bomb, in the engine too. Returns the items that were there. */
  startRebornBombAnimation(onFinish: () => void): readonly CollectedItem[] {
    return this.wipes.bomb(onFinish);
  }

  /** Clears a solved board cell by cell, in the engine too. */
  startGameSuccessAnim(onFinish: () => void): void {
    this.scene.sounds.playOnSuccess();
    this.wipes.clearAll(onFinish);
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { preview, rects } = this;
    this.background.render(canvas);
    this.glow.renderLight(canvas, preview.ghost);
    this.renderCells(canvas, (cell, index) => preview.lookOf(cell, index));
    this.onlyPlace.render(canvas, rects, preview.ghost);
    for (const [index, cell] of preview.ghost) {
      this.scene.looks.render(canvas, cell, rects[index] as Rect, ghostOpacity);
    }
    this.renderLineTint(canvas);
    this.glow.renderFlash(canvas);
    this.veil.render(canvas);
  }

  /** Draws the cells that are leaving the board, over everything else. */
  renderWipes(canvas: CanvasRenderingContext2D): void {
    this.wipes.render(canvas);
  }

  /** The board at rest, for pictures of it elsewhere. */
  renderBoard(canvas: CanvasRenderingContext2D): void {
    this.background.render(canvas);
    this.renderCells(canvas);
  }

  private renderCells(
    canvas: CanvasRenderingContext2D,
    lookOf = (cell: BlockData, _index: number) => cell,
  ): void {
    const { engine, looks } = this.scene;
    engine.board.forEach((cell, index) => {
      const rect = this.rects[index] as Rect;
      if (cell.isFilled) looks.render(canvas, lookOf(cell, index), rect);
      else if (cell.count < 0) this.background.renderClosed(canvas, rect);
    });
  }

  /** Lights up lines that would be wiped. */
  private renderLineTint(canvas: CanvasRenderingContext2D): void {
    if (!this.preview.changesCells) return;
    canvas.fillStyle = argbToCss(this.scene.theme.blockWillWipeColor);
    canvas.beginPath();
    this.rects.forEach(({ left, top, width, height }, index) => {
      if (this.preview.isReached(index)) canvas.roundRect(left, top, width, height, 0.16 * width);
    });
    canvas.fill();
  }
}
