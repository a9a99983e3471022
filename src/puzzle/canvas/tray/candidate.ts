import { argbToCss } from "../../../base/colour";
import { type Easing, ease, easeOut, easeOutBack, easeOutQuad } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround } from "../../../canvas/geometry";
import type { TrayPiece } from "../../engine/tray-piece";
import type { Scene } from "../scene";

interface Pose {
  readonly centre: Point;
  /** Next to board size. */
  readonly scale: number;
}

interface Way {
  readonly seconds: number;
  readonly curve: Easing;
}

const toFinger: Way = { seconds: 0.1, curve: easeOut };
const toSlot: Way = { seconds: 0.24, curve: easeOutQuad };
/** So much larger is a piece with a finger on it, which may turn it yet or take it. */
const touchedScale = 1.15;
/** Kept free around a piece in its slot. */
const slotMargin = 5;
const middle: Point = { x: 0, y: 0 };

/** A piece of the tray as the player sees it: small in its slot, or as large as the board under the finger. */
export class Candidate implements GameObj {
  isDragging = false;
  /** Where it floats while it is dragged. */
  private held: Point;
  private isTouched = false;
  private wasTurned = false;
  /** The player hasn't met its shape. Nothing until somebody wants to know. */
  private isNew: boolean | undefined;
  private readonly newTag: CanvoSprite;
  /** Where it was when it set out on its way to where it belongs now. */
  private start: Pose;
  private way: GameAnimation;
  private readonly turnIcon: CanvoSprite;
  private readonly entryAnimation: GameAnimation;
  private readonly rotateAnimation: GameAnimation;

  constructor(
    private readonly scene: Scene,
    readonly piece: TrayPiece,
    readonly slot: Rect,
  ) {
    const { stage } = scene;
    this.held = centreOf(slot);
    this.start = this.goal;
    this.way = new GameAnimation(stage, 0);
    this.turnIcon = new CanvoSprite(stage, "assets/images/game/on_rotate.webp");
    this.entryAnimation = new GameAnimation(stage, 0.4, {
      curve: easeOutBack,
      delay: 0.07 * (piece.slot + 1),
    });
    this.rotateAnimation = new GameAnimation(stage, 0.2, { curve: ease });
    this.newTag = new CanvoSprite(stage, "assets/images/game/candidate_new.webp");
  }

  /** The piece at board size where it is held, or around the middle of its slot. */
  get viewport(): Rect {
    const pitch = this.scene.layout.cellWidth + 1;
    const { centre } = this.goal;
    return rectAround(centre, this.piece.shape.cols * pitch, this.piece.shape.rows * pitch);
  }

  /** It is in its slot, and stays there. */
  get isResting(): boolean {
    return !this.isDragging && !this.way.running;
  }

  /** The pieces of a new tray pop in one after another. */
  startEntryAnim(): void {
    this.entryAnimation.startAnimation();
  }

  /** A finger lies on the piece, which answers it at once. The player has seen the piece now. */
  onTouch(): void {
    this.setOut(toFinger, () => {
      this.isTouched = true;
    });
    if (this.isNew === false) return;
    this.isNew = false;
    this.scene.screen.shownShapes?.markShown(this.piece.shape);
  }

  onDrag(): void {
    this.entryAnimation.cancel();
    this.rotateAnimation.cancel();
    this.setOut(toFinger, () => {
      this.isDragging = true;
    });
  }

  moveTo(centre: Point): void {
    this.held = centre;
  }

  /** The piece lies on the board or in the holder slot. */
  onFinish(): void {
    this.start = this.pose;
    this.isTouched = false;
    this.isDragging = false;
    this.scene.sounds.playOnMotionDown();
  }

  /** The finger has left it, and it flies back to its slot. */
  release(): void {
    this.setOut(toSlot, () => {
      this.isTouched = false;
      this.isDragging = false;
    });
  }

  /** The same piece was let go over this slot, and flies in from there. */
  takeOver({ start }: Candidate): void {
    this.setOut(toSlot);
    this.start = start;
  }

  /** A quarter turn by a tap. */
  rotate(): void {
    const { piece, scene } = this;
    this.wasTurned = piece.isTurned;
    if (piece.shape.canRotate) this.rotateAnimation.startAnimation();
    scene.engine.turn(piece);
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.piece.used) return;
    const { centre, scale } = this.pose;
    canvas.save();
    canvas.translate(centre.x, centre.y);
    if (this.entryAnimation.running) canvas.scale(this.entryAnimation.value, this.entryAnimation.value);
    this.renderBlocks(canvas, scale);
    canvas.restore();
    if (this.isResting && !this.entryAnimation.running) this.renderMarks(canvas);
  }

  /** Where it belongs. */
  private get goal(): Pose {
    if (this.isDragging) return { centre: this.held, scale: 1 };
    return { centre: centreOf(this.slot), scale: this.slotScale * (this.isTouched ? touchedScale : 1) };
  }

  /** Where it is shown: there, or on its way. */
  private get pose(): Pose {
    const { start, goal, way } = this;
    if (!way.running) return goal;
    return {
      centre: {
        x: lerp(start.centre.x, goal.centre.x, way.value),
        y: lerp(start.centre.y, goal.centre.y, way.value),
      },
      scale: lerp(start.scale, goal.scale, way.value),
    };
  }

  /** Long pieces are smaller, so that each keeps to its slot however it is turned. */
  private get slotScale(): number {
    const { cellWidth, trayScale } = this.scene.layout;
    const { cols, rows } = this.piece.shape;
    const room = (length: number, cells: number) => (length - 2 * slotMargin) / (cells * (cellWidth + 1));
    return Math.min(trayScale, room(this.slot.width, cols), room(this.slot.height, rows));
  }

  /** From where it is shown, wherever the change sends it. */
  private setOut({ seconds, curve }: Way, change?: () => void): void {
    this.start = this.pose;
    change?.();
    this.way.cancel();
    this.way = new GameAnimation(this.scene.stage, seconds, { curve });
    this.way.startAnimation();
  }

  private renderBlocks(canvas: CanvasRenderingContext2D, scale: number): void {
    const { looks, layout, theme } = this.scene;
    const { shape, disabled } = this.piece;
    const pitch = (layout.cellWidth + 1) * scale;
    // Gaps between the cells set a held piece off from the board's.
    const width = (layout.cellWidth + 2) * scale * (this.isDragging ? 0.9 : 1);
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

  /** What lies beside a piece that rests in its slot, in the corners that every piece leaves free. */
  private renderMarks(canvas: CanvasRenderingContext2D): void {
    const { left, top, width, height } = this.slot;
    const { cellWidth } = this.scene.layout;
    const right = left + width;
    if (this.scene.engine.rotateMode && this.piece.shape.canRotate) {
      canvas.save();
      canvas.translate(right - 0.37 * cellWidth, top + height - 0.4 * cellWidth);
      canvas.rotate(this.rotateAnimation.value * 2 * Math.PI);
      this.turnIcon.render(canvas, rectAround(middle, 0.48 * cellWidth), this.turnIconOpacity);
      canvas.restore();
    }
    this.isNew ??= this.scene.screen.shownShapes?.hasShown(this.piece.shape) === false;
    if (!this.isNew) return;
    const tag = { x: right - 0.5 * cellWidth, y: top + 0.37 * cellWidth };
    this.newTag.render(canvas, rectAround(tag, 0.9 * cellWidth, 0.33 * cellWidth));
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
