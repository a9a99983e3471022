import { observable, runInAction } from "mobx";
import { type Easing, easeOut, easeOutBack, easeOutQuad } from "../../base/easing";
import { lerp } from "../../base/numbers";
import type { Carrier } from "../../canvas/carrier";
import { GameAnimation } from "../../canvas/game-animation";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, distance, type Point, type Rect, rectAround, type Size } from "../../canvas/geometry";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { rectOnBoard } from "./casual-layout";
import type { ColourWave } from "./colour-wave";
import { PiecePicture } from "./piece-picture";
import type { Scene } from "./scene";
import type { TraySlots } from "./tray-slots";

/** Where a piece is drawn, and its scale relative to its size on the board. */
interface Pose extends Point {
  readonly scale: number;
}

interface Motion {
  readonly seconds: number;
  readonly curve: Easing;
}

/** How much larger a touched piece gets, before it is clear whether the finger takes it or scrolls. */
const touchedScale = 1.15;
const toFinger: Motion = { seconds: 0.1, curve: easeOut };
const toHome: Motion = { seconds: 0.24, curve: easeOutQuad };

/** A piece's previous look, shown until the wave of colour has passed. */
interface FormerLook {
  readonly picture: PiecePicture;
  readonly wave: ColourWave;
}

/** A piece as the player sees it: small in the tray, full size elsewhere. A carrier draws it while it is held. */
export class CasualCandidate implements GameObj {
  isDragging = false;
  private isTouched = false;
  /** Whether it is on its way to its slot or place. */
  @observable private accessor isMoving = false;
  private drawn: PiecePicture | undefined;
  private former: FormerLook | undefined;
  /** Its size on the board. */
  private readonly size: Size;
  /** Where it rests: its place on the board, or the number of its slot. */
  private home: unknown;
  private held: Point;
  private shown: Pose;
  /** Where the current movement started. */
  private start: Pose;
  private movement: GameAnimation;
  /** What the carrier draws. */
  private readonly inHand: GameObj = { render: (canvas) => this.renderHeld(canvas) };
  private readonly entryAnimation: GameAnimation;

  constructor(
    private readonly scene: Scene,
    readonly piece: JigsawPiece,
    private readonly slots: TraySlots,
    private readonly carrier: Carrier,
  ) {
    const { stage } = scene;
    this.size = rectOnBoard(scene.layout, piece.shape, piece.target);
    this.home = this.findHome();
    this.shown = this.rest;
    this.start = this.shown;
    this.held = this.shown;
    this.movement = new GameAnimation(stage, 0);
    this.entryAnimation = new GameAnimation(stage, 0.4, {
      curve: easeOutBack,
      delay: 0.07 * (slots.indexOf(piece) + 1),
    });
  }

  dispose(): void {
    this.drawn?.dispose();
    this.former?.picture.dispose();
  }

  /** Whether it rests on the board. */
  get isResting(): boolean {
    return this.piece.place !== undefined && !this.isMoving;
  }

  /** The piece at board size, around the point where it is held or rests. */
  get viewport(): Rect {
    return rectAround(this.goal, this.size.width, this.size.height);
  }

  /** Makes the pieces of a new level pop in one after another. */
  startEntryAnim(): void {
    if (!this.piece.place) this.entryAnimation.startAnimation();
  }

  /** Enlarges the piece as soon as a finger touches it. */
  onTouch(): void {
    this.isTouched = true;
    this.entryAnimation.cancel();
    this.startMoving(toFinger);
  }

  /** The finger picks it up. */
  onDrag(): void {
    this.isTouched = false;
    this.held = this.rest;
    this.isDragging = true;
    this.entryAnimation.cancel();
    this.carrier.carry(this.inHand);
    this.startMoving(toFinger);
  }

  /** Follows the finger. */
  moveTo(centre: Point): void {
    this.held = centre;
    this.showHeld();
  }

  /** The piece lands where the player has dropped it. */
  onDropDown(): void {
    this.letGo();
    this.home = this.findHome();
    if (distance(this.shown, this.rest) > 1) this.startMoving(toFinger);
    else this.setMoving(false);
  }

  /** The piece goes back to the tray. */
  onFailed(): void {
    this.letGo();
    this.isTouched = false;
    this.home = undefined;
    this.follow();
  }

  /** Flies to its slot or place if that has changed. */
  follow(): void {
    const home = this.findHome();
    if (home === this.home || this.isDragging) return;
    this.home = home;
    // A piece that a hint places lands with the sound of a drop.
    this.startMoving(toHome, () => this.piece.place && this.scene.sounds.playOnMotionDown());
  }

  /** Its piece has a new colour. Each cell changes when the wave reaches it. */
  recolour(wave: ColourWave): void {
    if (!this.drawn) return;
    this.former = { picture: this.drawn, wave };
    this.drawn = undefined;
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.isDragging) return;
    const { pose, size, entryAnimation } = this;
    this.shown = pose;
    if (this.former) {
      this.renderWave(canvas, this.former);
      return;
    }
    const scale = pose.scale * (entryAnimation.running ? entryAnimation.value : 1);
    const rect = rectAround(pose, size.width * scale, size.height * scale);
    // Most of a long tray is off the screen.
    if (scale === 0 || rect.left >= this.slots.area.width) return;
    this.picture.render(canvas, rect);
  }

  /** Draws it where it belongs and in its own colour, whatever is still animated. */
  renderAtRest(canvas: CanvasRenderingContext2D): void {
    this.picture.render(canvas, rectAround(this.rest, this.size.width, this.size.height));
  }

  /** Draws it as it looks over a finger, once it has risen out of the tray. */
  renderOver(canvas: CanvasRenderingContext2D, { x, y }: Point, risen: number): void {
    const { size, slots } = this;
    const scale = lerp(slots.scale, 1, risen);
    canvas.translate(x, y - risen * slots.liftAbove({ x, y }, size.height));
    canvas.scale(scale, scale);
    this.renderHeld(canvas);
  }

  /** Made when first drawn: the pieces of a new level pop in one after another, and new colours spread the same way. */
  private get picture(): PiecePicture {
    this.drawn ??= new PiecePicture(this.scene, this.piece);
    return this.drawn;
  }

  private renderHeld(canvas: CanvasRenderingContext2D): void {
    canvas.save();
    if (!this.scene.level.pictureKey) shine(canvas);
    this.picture.render(canvas, rectAround({ x: 0, y: 0 }, this.size.width, this.size.height));
    canvas.restore();
  }

  private showHeld(): void {
    this.shown = this.pose;
    this.carrier.moveTo({ centre: this.shown, scale: this.shown.scale });
  }

  private letGo(): void {
    this.movement.cancel();
    this.carrier.release(this.inHand);
    this.isDragging = false;
  }

  private renderWave(canvas: CanvasRenderingContext2D, { picture: former, wave }: FormerLook): void {
    const { piece, viewport } = this;
    const { shape, place = { row: 0, col: 0 } } = piece;
    const cells = shape.getPathIndex().map((index) => {
      const [row, col] = [Math.floor(index / shape.cols), index % shape.cols];
      return { row, col, ...wave.looksOf({ row: place.row + row, col: place.col + col }) };
    });
    // Unless the wave is passing over it, the piece is drawn in one step.
    if (cells.every(({ before }) => before === 1)) {
      former.render(canvas, viewport);
      return;
    }
    if (cells.every(({ after }) => after === 1)) {
      this.picture.render(canvas, viewport);
      return;
    }
    canvas.save();
    for (const { before, after, ...cell } of cells) {
      canvas.globalAlpha = before;
      if (before > 0) former.renderCell(canvas, viewport, cell);
      canvas.globalAlpha = after;
      if (after > 0) this.picture.renderCell(canvas, viewport, cell);
    }
    canvas.restore();
  }

  private get pose(): Pose {
    const { start, goal, movement } = this;
    if (!movement.running) return goal;
    return {
      x: lerp(start.x, goal.x, movement.value),
      y: lerp(start.y, goal.y, movement.value),
      scale: lerp(start.scale, goal.scale, movement.value),
    };
  }

  private get goal(): Pose {
    return this.isDragging ? { ...this.held, scale: 1 } : this.rest;
  }

  private get rest(): Pose {
    const { place, shape } = this.piece;
    if (place) return { ...centreOf(rectOnBoard(this.scene.layout, shape, place)), scale: 1 };
    const scale = this.slots.scale * (this.isTouched ? touchedScale : 1);
    return { ...centreOf(this.slots.slotOf(this.piece)), scale };
  }

  private findHome(): unknown {
    return this.piece.place ?? this.slots.indexOf(this.piece);
  }

  /** Starts from where the last frame has drawn it. */
  private startMoving({ seconds, curve }: Motion, onArrive?: () => void): void {
    this.start = this.shown;
    this.movement.cancel();
    this.setMoving(true);
    const onFinish = () => {
      this.setMoving(false);
      onArrive?.();
    };
    this.movement = this.isDragging
      ? new GameAnimation(this.carrier.stage, seconds, {
          curve,
          onFinish,
          drawsNothing: true,
          onUpdate: () => this.showHeld(),
        })
      : new GameAnimation(this.scene.stage, seconds, { curve, onFinish });
    this.movement.startAnimation();
  }

  private setMoving(isMoving: boolean): void {
    runInAction(() => {
      this.isMoving = isMoving;
    });
  }
}

/** A held piece of a square level has a soft glow. */
function shine(canvas: CanvasRenderingContext2D): void {
  canvas.shadowColor = "#f1d1ffa0";
  canvas.shadowBlur = 24 * canvas.getTransform().a;
}
