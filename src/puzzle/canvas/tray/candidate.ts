import { action, observable } from "mobx";
import { argbToCss } from "../../../base/colour";
import { type Easing, ease, easeIn, easeOut, easeOutBack, easeOutQuad } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import type { Carrier, Pose } from "../../../canvas/carrier";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround } from "../../../canvas/geometry";
import type { TrayPiece } from "../../engine/tray-piece";
import { cellsAround } from "../block-looks";
import type { GameLayout } from "../game-layout";
import type { Scene } from "../scene";

interface Motion {
  readonly seconds: number;
  readonly curve: Easing;
}

const toFinger: Motion = { seconds: 0.1, curve: easeOut };
const toSlot: Motion = { seconds: 0.24, curve: easeOutQuad };
/** How much larger a touched piece gets, before it is clear whether the player rotates or takes it. */
const touchedScale = 1.15;
const middle: Point = { x: 0, y: 0 };
const newTag = "assets/images/game/candidate_new.webp";

/** Gaps between the cells distinguish a held piece from the board's. */
export const heldCellWidth = ({ cellWidth }: Pick<GameLayout, "cellWidth">) => 0.9 * (cellWidth + 2);

/**
 * A piece of the tray as the player sees it: small in its slot, or at board size under the finger. Its scale is
 * relative to that size. While it moves, a carrier shows it.
 */
export class Candidate implements GameObj {
  @observable accessor isDragging = false;
  /** Where it floats while it is dragged. */
  private held: Point;
  private isTouched = false;
  private wasTurned = false;
  /** Whether its shape is new to the player. `undefined` until first needed. */
  private isNew: boolean | undefined;
  /** Only created if needed: requesting its picture is slow, and a whole tray appears in a single frame. */
  private newTag: CanvoSprite | undefined;
  /** Where the current movement started. */
  private start: Pose;
  private movement: GameAnimation;
  private readonly turnIcon: CanvoSprite;
  /** What the carrier draws. */
  private readonly blocks: GameObj = { render: (canvas) => this.renderBlocks(canvas) };
  private readonly entryAnimation: GameAnimation;
  private exitAnimation: GameAnimation | undefined;
  private readonly rotateAnimation: GameAnimation;

  constructor(
    private readonly scene: Scene,
    readonly piece: TrayPiece,
    readonly slot: Rect,
    private readonly carrier: Carrier,
  ) {
    const { stage } = scene;
    this.held = centreOf(slot);
    this.start = this.goal;
    this.movement = new GameAnimation(stage, 0);
    this.turnIcon = new CanvoSprite(stage, "assets/images/game/on_rotate.webp");
    this.entryAnimation = new GameAnimation(stage, 0.4, {
      curve: easeOutBack,
      delay: 0.07 * (piece.slot + 1),
    });
    this.rotateAnimation = new GameAnimation(stage, 0.2, { curve: ease });
  }

  /** The piece at board size, around the point where it is held or the middle of its slot. */
  get viewport(): Rect {
    return this.areaAround(this.goal.centre);
  }

  /** Whether it rests in its slot. */
  get isResting(): boolean {
    return !this.isDragging && !this.movement.running;
  }

  /** Makes the pieces of a new tray pop in one after another. */
  startEntryAnim(): void {
    this.entryAnimation.startAnimation();
  }

  /** Shrinks the piece, as another one replaces it. */
  startExitAnim(onFinish: () => void): void {
    this.entryAnimation.cancel();
    this.exitAnimation = new GameAnimation(this.scene.stage, 0.12, { curve: easeIn, onFinish });
    this.exitAnimation.startAnimation();
  }

  /** Enlarges the piece as soon as a finger touches it. From now on its shape isn't new any more. */
  onTouch(): void {
    this.startMoving(toFinger, () => {
      this.isTouched = true;
    });
    if (this.isNew === false) return;
    this.isNew = false;
    this.scene.screen.shownShapes?.markShown(this.piece.shape);
  }

  @action onDrag(): void {
    this.entryAnimation.cancel();
    this.rotateAnimation.cancel();
    this.startMoving(toFinger, () => {
      this.isDragging = true;
    });
  }

  /** The piece has moved to the board or to another slot. */
  @action onFinish(): void {
    this.isTouched = false;
    this.isDragging = false;
    this.leave();
  }

  /** Follows the finger. Returns the area that the piece covers. */
  moveTo(centre: Point): Rect {
    this.held = centre;
    this.carrier.moveTo(this.movement.running ? this.pose : { centre, scale: 1 });
    return this.areaAround(centre);
  }

  /** The finger has released it, and it flies back to its slot. */
  @action release(): void {
    this.startMoving(toSlot, () => {
      this.isTouched = false;
      this.isDragging = false;
    });
  }

  /** Stops its movement. */
  leave(): void {
    this.movement.cancel();
    this.carrier.release(this.blocks);
  }

  /** Continues the movement of the same piece, which was dropped over this slot. */
  takeOver(former: Candidate): void {
    this.startMoving(toSlot, undefined, former.pose);
    former.onFinish();
  }

  /** A quarter turn by a tap. */
  rotate(): void {
    const { piece, scene } = this;
    this.wasTurned = piece.isTurned;
    if (piece.shape.canRotate) this.rotateAnimation.startAnimation();
    scene.engine.turn(piece);
  }

  /** Draws the piece in its slot. */
  render(canvas: CanvasRenderingContext2D): void {
    if (this.piece.used || !this.isResting) return;
    const { centre, scale, angle } = this.pose;
    canvas.save();
    canvas.translate(centre.x, centre.y);
    canvas.rotate(angle);
    canvas.scale(scale, scale);
    this.renderBlocks(canvas);
    canvas.restore();
    if (!this.entryAnimation.running && !this.exitAnimation) this.renderMarks(canvas);
  }

  private areaAround(centre: Point): Rect {
    const pitch = this.scene.layout.cellWidth + 1;
    const { cols, rows } = this.piece.shape;
    return rectAround(centre, cols * pitch, rows * pitch);
  }

  /** Where it should be. */
  private get goal(): Pose {
    if (this.isDragging) return { centre: this.held, scale: 1 };
    const { trayScale } = this.scene.layout;
    return { centre: centreOf(this.slot), scale: trayScale * (this.isTouched ? touchedScale : 1) };
  }

  /** Where it is drawn: at its goal, or on the way there. */
  private get pose(): Required<Pose> {
    const { start, goal, movement, entryAnimation, exitAnimation, rotateAnimation } = this;
    const share = movement.running ? movement.value : 1;
    const size = entryAnimation.running ? entryAnimation.value : 1 - (exitAnimation?.value ?? 0);
    return {
      centre: {
        x: lerp(start.centre.x, goal.centre.x, share),
        y: lerp(start.centre.y, goal.centre.y, share),
      },
      scale: size * lerp(start.scale, goal.scale, share),
      // It has its new shape as soon as it is tapped, and rotates into it.
      angle: rotateAnimation.running ? ((rotateAnimation.value - 1) * Math.PI) / 2 : 0,
    };
  }

  /** Starts from where it is drawn now, and moves to wherever the change puts it. */
  private startMoving({ seconds, curve }: Motion, change?: () => void, start: Pose = this.pose): void {
    const { carrier, scene } = this;
    this.start = start;
    change?.();
    this.movement.cancel();
    this.movement = new GameAnimation(carrier.stage, seconds, {
      curve,
      drawsNothing: true,
      onUpdate: () => carrier.moveTo(this.pose),
      onFinish: () => this.arrive(),
    });
    carrier.carry(this.blocks);
    this.movement.startAnimation();
    scene.stage.invalidate();
  }

  /** If the finger doesn't hold it, the piece is back in its slot. */
  private arrive(): void {
    if (this.isDragging) return;
    this.carrier.release(this.blocks);
    this.scene.stage.invalidate();
  }

  /** At board size around (0, 0). */
  private renderBlocks(canvas: CanvasRenderingContext2D): void {
    const { looks, layout, theme } = this.scene;
    const { shape, disabled } = this.piece;
    const pitch = layout.cellWidth + 1;
    const width = this.isDragging ? heldCellWidth(layout) : layout.cellWidth + 2;
    const veil = disabled && new Path2D();
    for (const { cell, rect } of cellsAround(shape, pitch, width)) {
      looks.render(canvas, cell, rect);
      if (veil) veil.roundRect(rect.left, rect.top, width, width, 0.16 * width);
    }
    if (!veil) return;
    canvas.fillStyle = argbToCss(theme.blockDisabledColor);
    canvas.fill(veil);
  }

  /** Draws the icons next to a piece that rests in its slot, in the corners that every piece leaves free. */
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
    this.newTag ??= new CanvoSprite(this.scene.stage, newTag);
    this.newTag.render(canvas, rectAround(this.shiningCorner, 0.55 * cellWidth));
  }

  /** The right end of its top row. */
  private get shiningCorner(): Point {
    const { centre, scale } = this.pose;
    const { cells, cols, rows } = this.piece.shape;
    const pitch = scale * (this.scene.layout.cellWidth + 1);
    const last = cells.slice(0, cols).findLastIndex((cell) => cell.isFilled);
    return { x: centre.x + (last + 1 - cols / 2) * pitch, y: centre.y - (rows / 2) * pitch };
  }

  /** Brighter on a rotated piece. */
  private get turnIconOpacity(): number {
    const opacityOf = (isTurned: boolean) => (isTurned ? 0.9 : 0.5);
    const opacity = opacityOf(this.piece.isTurned);
    return this.rotateAnimation.running
      ? lerp(opacityOf(this.wasTurned), opacity, this.rotateAnimation.value)
      : opacity;
  }
}
