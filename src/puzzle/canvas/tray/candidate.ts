import { argbToCss } from "../../../base/colour";
import { ease, easeOutBack, elasticOut } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround } from "../../../canvas/geometry";
import type { TrayPiece } from "../../engine/tray-piece";
import type { Scene } from "../scene";

const elastic = elasticOut(1);
const middle: Point = { x: 0, y: 0 };

/** A piece of the tray as the player sees it: small in its slot, or as large as the board under the finger. */
export class Candidate implements GameObj {
  isDragging = false;
  private centre: Point;
  private hasMoved = false;
  private wasTurned = false;
  private newTag: CanvoSprite | undefined;
  private readonly turnIcon: CanvoSprite;
  private readonly entryAnimation: GameAnimation;
  private readonly dragStartAnimation: GameAnimation;
  private readonly dragEndAnimation: GameAnimation;
  private readonly rotateAnimation: GameAnimation;

  constructor(
    private readonly scene: Scene,
    readonly piece: TrayPiece,
    readonly slot: Rect,
  ) {
    const { stage, screen } = scene;
    this.centre = centreOf(slot);
    this.turnIcon = new CanvoSprite(stage, "assets/images/game/on_rotate.webp");
    this.entryAnimation = new GameAnimation(stage, 0.5, {
      curve: easeOutBack,
      delay: 0.1 * (piece.slot + 1),
    });
    this.dragStartAnimation = new GameAnimation(stage, 0.4, { curve: elastic });
    this.dragEndAnimation = new GameAnimation(stage, 0.4, { curve: elastic });
    this.rotateAnimation = new GameAnimation(stage, 0.3, { curve: ease });
    if (!piece.used && screen.shownShapes?.hasShown(piece.shape) === false) {
      this.newTag = new CanvoSprite(stage, "assets/images/game/candidate_new.webp");
    }
  }

  /** The piece at board size around where it is. */
  get viewport(): Rect {
    const pitch = this.scene.layout.cellWidth + 1;
    return rectAround(this.centre, this.piece.shape.cols * pitch, this.piece.shape.rows * pitch);
  }

  /** The pieces of a new tray pop in one after another. */
  startEntryAnim(): void {
    this.entryAnimation.startAnimation();
  }

  /** The player has seen the piece. */
  onPanDragStart(): void {
    if (!this.newTag) return;
    this.newTag = undefined;
    this.scene.screen.shownShapes?.markShown(this.piece.shape);
    this.scene.stage.invalidate();
  }

  onDrag(): void {
    this.isDragging = true;
    this.hasMoved = false;
    this.entryAnimation.cancel();
    this.rotateAnimation.cancel();
    this.dragEndAnimation.cancel();
    this.dragStartAnimation.startAnimation();
  }

  /** Growing is for a finger that rests: one that moves on needs to see the piece as large as it is. */
  moveTo(centre: Point): void {
    if (this.hasMoved) this.dragStartAnimation.cancel();
    this.hasMoved = true;
    this.centre = centre;
  }

  /** The piece lies on the board or in the holder slot. */
  onFinish(): void {
    this.isDragging = false;
    this.scene.sounds.playOnMotionDown();
  }

  /** Back to its slot. */
  onFailed(): void {
    this.isDragging = false;
    this.centre = centreOf(this.slot);
    this.dragStartAnimation.cancel();
    this.settle();
  }

  /** Shrinks from board size to its size in the slot, with a wobble. */
  settle(): void {
    this.dragEndAnimation.startAnimation();
  }

  /** A quarter turn by a tap. */
  rotate(): void {
    if (this.rotateAnimation.running) return;
    const { piece, scene } = this;
    this.wasTurned = piece.isTurned;
    if (piece.shape.canRotate) this.rotateAnimation.startAnimation();
    scene.engine.turn(piece);
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.piece.used) return;
    canvas.save();
    canvas.translate(this.centre.x, this.centre.y);
    if (this.entryAnimation.running) canvas.scale(this.entryAnimation.value, this.entryAnimation.value);
    this.renderBlocks(canvas);
    if (!this.isDragging) this.renderMarks(canvas);
    canvas.restore();
  }

  /** Next to board size. */
  private get scale(): number {
    const { trayScale } = this.scene.layout;
    if (this.dragStartAnimation.running) return Math.max(this.dragStartAnimation.value, trayScale);
    if (this.dragEndAnimation.running) return 1 + trayScale - this.dragEndAnimation.value;
    return this.isDragging ? 1 : trayScale;
  }

  private renderBlocks(canvas: CanvasRenderingContext2D): void {
    const { looks, layout, theme } = this.scene;
    const { shape, disabled } = this.piece;
    const pitch = (layout.cellWidth + 1) * this.scale;
    // Gaps between the cells set a held piece off from the board's.
    const width = (layout.cellWidth + 2) * this.scale * (this.isDragging ? 0.9 : 1);
    canvas.save();
    // The piece has its new shape from the tap on, and swings into it.
    if (this.rotateAnimation.running) canvas.rotate(((this.rotateAnimation.value - 1) * Math.PI) / 2);
    const veil = disabled && new Path2D();
    shape.cells.forEach((cell, index) => {
      if (!cell.isFilled) return;
      const x = ((index % shape.cols) - (shape.cols - 1) / 2) * pitch;
      const y = (Math.floor(index / shape.cols) - (shape.rows - 1) / 2) * pitch;
      const rect = rectAround({ x, y }, width);
      looks.render(canvas, cell, rect);
      if (veil) veil.roundRect(rect.left, rect.top, width, width, 0.16 * width);
    });
    if (veil) {
      canvas.fillStyle = argbToCss(theme.blockDisabledColor);
      canvas.fill(veil);
    }
    canvas.restore();
  }

  /** What lies on a piece that rests in its slot. */
  private renderMarks(canvas: CanvasRenderingContext2D): void {
    const { engine, layout } = this.scene;
    const cell = layout.trayScale * layout.cellWidth;
    if (engine.rotateMode && this.piece.shape.canRotate) {
      canvas.save();
      canvas.rotate(this.rotateAnimation.value * 2 * Math.PI);
      this.turnIcon.render(canvas, rectAround(middle, 2 * cell), this.turnIconOpacity);
      canvas.restore();
    }
    this.newTag?.render(
      canvas,
      rectAround({ x: 1.5 * cell, y: -1.5 * cell }, 2 * cell, (2 * cell * 38) / 104),
    );
  }

  /** Brighter on a piece that lies otherwise than dealt. */
  private get turnIconOpacity(): number {
    const opacityOf = (isTurned: boolean) => (isTurned ? 0.9 : 0.5);
    const opacity = opacityOf(this.piece.isTurned);
    return this.rotateAnimation.running
      ? lerp(opacityOf(this.wasTurned), opacity, this.rotateAnimation.value)
      : opacity;
  }
}
