import { observable, runInAction } from "mobx";
import { ease, easeOutBack, elasticOut } from "../../base/easing";
import { lerp } from "../../base/numbers";
import { GameAnimation } from "../../canvas/game-animation";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround, type Size } from "../../canvas/geometry";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { rectOnBoard } from "./casual-layout";
import type { ColourWave } from "./colour-wave";
import { PiecePicture } from "./piece-picture";
import type { Scene } from "./scene";
import type { TraySlots } from "./tray-slots";

const elastic = elasticOut(1);

/** Where a piece is drawn, and how large next to its size on the board. */
interface Pose extends Point {
  readonly scale: number;
}

/** What a piece is to look like after a wave of colour. */
interface Repaint {
  readonly picture: PiecePicture;
  readonly wave: ColourWave;
}

/** A piece as the player sees it: small in the tray, as large as it is under the finger and on the board. */
export class CasualCandidate implements GameObj {
  isDragging = false;
  @observable private accessor isFlying = false;
  private readonly picture: PiecePicture;
  private repaint: Repaint | undefined;
  /** On the board. */
  private readonly size: Size;
  /** The place on the board, or the number of the slot, where it rests. */
  private home: unknown;
  private shown: Pose;
  private from: Pose;
  private held: Point;
  private hasMoved = false;
  private readonly entryAnimation: GameAnimation;
  private readonly dragStartAnimation: GameAnimation;
  private readonly flight: GameAnimation;

  constructor(
    private readonly scene: Scene,
    readonly piece: JigsawPiece,
    private readonly slots: TraySlots,
  ) {
    const { stage } = scene;
    this.picture = new PiecePicture(scene, piece, piece.shape);
    this.size = rectOnBoard(scene.layout, piece.shape, piece.target);
    this.home = this.findHome();
    this.shown = this.rest;
    this.from = this.shown;
    this.held = this.shown;
    this.entryAnimation = new GameAnimation(stage, 0.5, {
      curve: easeOutBack,
      delay: 0.1 * (slots.indexOf(piece) + 1),
    });
    this.dragStartAnimation = new GameAnimation(stage, 0.4, { curve: elastic });
    const land = () => this.setFlying(false);
    this.flight = new GameAnimation(stage, 0.2, { curve: ease, onFinish: land, onCancel: land });
  }

  /** It lies still on the board. */
  get isLying(): boolean {
    return this.piece.place !== undefined && !this.isFlying;
  }

  /** The piece at board size around where it is. */
  get viewport(): Rect {
    return rectAround(this.pose, this.size.width, this.size.height);
  }

  /** The pieces of a new level pop in one after another. */
  startEntryAnim(): void {
    if (!this.piece.place) this.entryAnimation.startAnimation();
  }

  /** The finger takes it from where it rests. */
  onDrag(): void {
    this.held = this.rest;
    this.hasMoved = false;
    this.isDragging = true;
    this.entryAnimation.cancel();
    this.flight.cancel();
    this.dragStartAnimation.startAnimation();
  }

  /** Growing is for a finger that rests: one that moves on needs to see the piece as large as it is. */
  moveTo(centre: Point): void {
    if (this.hasMoved) this.dragStartAnimation.cancel();
    this.hasMoved = true;
    this.held = centre;
  }

  /** It lies where the player has dropped it. */
  onDropDown(): void {
    this.isDragging = false;
    this.home = this.findHome();
    this.scene.sounds.playOnMotionDown();
  }

  /** Back to the tray. */
  onFailed(): void {
    this.isDragging = false;
    this.home = undefined;
    this.follow();
  }

  /** Flies to where the piece belongs now, if it was somewhere else before. */
  follow(): void {
    const home = this.findHome();
    if (home === this.home || this.isDragging) return;
    this.home = home;
    this.from = this.shown;
    this.setFlying(true);
    this.flight.startAnimation();
  }

  /** Its cells take another colour when the wave comes by. */
  changeBlockStyleWithDelay(style: number, wave: ColourWave): void {
    const { scene, piece } = this;
    this.repaint = { picture: new PiecePicture(scene, piece, piece.shape.changeBlockStyle(style)), wave };
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { pose, size, entryAnimation } = this;
    this.shown = pose;
    if (this.repaint) {
      this.renderRepaint(canvas, this.repaint);
      return;
    }
    const scale = pose.scale * (entryAnimation.running ? entryAnimation.value : 1);
    const rect = rectAround(pose, size.width * scale, size.height * scale);
    // Most of a long tray is out of sight.
    if (rect.left < this.slots.area.width) this.picture.render(canvas, rect);
  }

  private renderRepaint(canvas: CanvasRenderingContext2D, { picture, wave }: Repaint): void {
    const { shape, place = { row: 0, col: 0 } } = this.piece;
    canvas.save();
    for (const index of shape.getPathIndex()) {
      const row = Math.floor(index / shape.cols);
      const col = index % shape.cols;
      const { before, after } = wave.looksOf({ row: place.row + row, col: place.col + col });
      canvas.globalAlpha = before;
      if (before > 0) this.picture.renderCell(canvas, this.viewport, { row, col });
      canvas.globalAlpha = after;
      if (after > 0) picture.renderCell(canvas, this.viewport, { row, col });
    }
    canvas.restore();
  }

  private get pose(): Pose {
    const { dragStartAnimation, flight, from, rest, slots } = this;
    if (this.isDragging) {
      const scale = dragStartAnimation.running ? Math.max(dragStartAnimation.value, slots.scale) : 1;
      return { ...this.held, scale };
    }
    if (!this.isFlying) return rest;
    return {
      x: lerp(from.x, rest.x, flight.value),
      y: lerp(from.y, rest.y, flight.value),
      scale: lerp(from.scale, rest.scale, flight.value),
    };
  }

  private get rest(): Pose {
    const { place, shape } = this.piece;
    return place
      ? { ...centreOf(rectOnBoard(this.scene.layout, shape, place)), scale: 1 }
      : { ...centreOf(this.slots.slotOf(this.piece)), scale: this.slots.scale };
  }

  private findHome(): unknown {
    return this.piece.place ?? this.slots.indexOf(this.piece);
  }

  private setFlying(isFlying: boolean): void {
    runInAction(() => {
      this.isFlying = isFlying;
    });
  }
}
