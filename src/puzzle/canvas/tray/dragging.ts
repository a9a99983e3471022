import { runInAction } from "mobx";
import { atOnce, next } from "../../../base/frames";
import { clamp } from "../../../base/numbers";
import { centreOf, contains, distance, type Point } from "../../../canvas/geometry";
import { tapTravel } from "../../../canvas/pan-gesture";
import type { Mover } from "../../../canvas/stage";
import type { MatchedData } from "../../rules/matched-data";
import type { Board } from "../board/board";
import type { GameLayout } from "../game-layout";
import type { Scene } from "../scene";
import type { Candidate } from "./candidate";
import type { CandidateList } from "./candidate-list";

/** What dropping the held piece would do. */
interface Aim {
  readonly matched?: MatchedData;
  /** Whether it would go into the holder slot. */
  readonly isParking: boolean;
}

const noAim: Aim = { isParking: false };

/** Takes a piece out of its slot, moves it with the finger, and drops it. */
export class Dragging implements Mover {
  /** True while the last frame shows another aim than the finger has now. */
  running = false;
  /** The piece in whose slot the touch began. */
  private touched: Candidate | undefined;
  private down: Point = { x: 0, y: 0 };
  private finger = this.down;
  /** Where the finger was when the last frame was drawn. */
  private shown = this.down;
  private aim = noAim;
  private nextAim = noAim;
  /** The piece is shown as landed at once; the results follow in a later frame, or at the next touch. */
  private landing = () => {};

  constructor(
    private readonly scene: Scene,
    private readonly board: Pick<Board, "placeUnder" | "centreAt" | "hover" | "hint">,
    private readonly tray: Pick<CandidateList, "candidateAt" | "holder">,
    private readonly drop: (candidate: Candidate, matched: MatchedData) => void,
  ) {}

  /** Whether a finger is on a piece, which may be picked up at any moment. */
  get isTouched(): boolean {
    return this.touched !== undefined;
  }

  /** Whether the player holds a piece. */
  get isHolding(): boolean {
    return this.touched?.isDragging === true;
  }

  onPanStart(point: Point): void {
    // The last drop may only now end the game.
    atOnce(this.landing);
    if (this.scene.engine.isOver) return;
    this.touched = this.tray.candidateAt(point);
    this.touched?.onTouch();
    this.down = point;
    this.finger = point;
    if (!this.scene.engine.rotateMode) this.take(point);
  }

  onPanUpdate(point: Point): void {
    if (this.touched?.isDragging) this.follow(this.touched, point);
    else if (this.touched && leavesAsDrag(this.touched.slot, this.down, point)) this.take(point);
  }

  update(): void {
    this.running = false;
    if (this.isHolding) this.showAim();
  }

  onPanEnd(): void {
    // Fingers roll while they lift: the piece lands where the last frame showed it, unless it was flung on.
    if (this.running && distance(this.finger, this.shown) >= tapTravel) this.showAim();
    const { matched, isParking } = this.aim;
    if (this.touched?.isDragging && matched?.fits && !isParking) {
      this.settleOn(this.touched, matched);
      return;
    }
    const candidate = this.letGo();
    if (!candidate) return;
    const { engine, events, sounds } = this.scene;
    if (isParking && engine.canPark) {
      sounds.playOnMotionDown();
      engine.park(candidate.piece);
    } else {
      candidate.release();
      if (isParking) events.onHolderLocked?.();
    }
  }

  /** The held piece goes back to its slot, unless it has landed. */
  interruptDragging(): void {
    atOnce(this.landing);
    this.letGo()?.release();
  }

  /** While a piece is held, other fingers touch buttons by accident. A piece that has just been dropped lands first. */
  allowsTaps(): boolean {
    atOnce(this.landing);
    return !this.isHolding;
  }

  private settleOn(candidate: Candidate, matched: MatchedData): void {
    this.nextAim = this.aim;
    candidate.moveTo(this.board.centreAt(matched));
    this.scene.sounds.playOnMotionDown();
    this.landing = () =>
      runInAction(() => {
        this.letGo();
        this.drop(candidate, matched);
      });
    next(this.landing);
  }

  private showAim(): void {
    this.aim = this.nextAim;
    this.board.hover(this.aim.matched);
    this.tray.holder?.focus(this.aim.isParking);
  }

  private take(point: Point): void {
    if (!this.touched) return;
    this.touched.onDrag();
    this.board.hint(this.touched.piece);
    this.follow(this.touched, point);
  }

  /** The piece follows the finger at once; only the preview of its drop waits for the next frame. */
  private follow(held: Candidate, finger: Point): void {
    if (!this.running) this.shown = this.finger;
    this.finger = finger;
    const { down, aim } = this;
    const rest = centreOf(held.slot);
    const lift = liftAbove(finger, held.viewport.height, this.scene.layout);
    const viewport = held.moveTo({ x: rest.x + finger.x - down.x, y: rest.y + finger.y - down.y - lift });
    const matched = this.board.placeUnder({ piece: held.piece, viewport });
    // On small screens, the finger is on the holder slot while its piece is over the board's corner.
    const isParking = this.tray.holder?.isAimedAt({ viewport }, matched.fits ? undefined : finger) === true;
    this.nextAim = { matched, isParking };
    this.running = !matched.isSamePosition(aim.matched) || isParking !== aim.isParking;
    if (this.running) this.scene.stage.start(this);
  }

  /** Clears everything shown for the held piece, and returns the piece. */
  private letGo(): Candidate | undefined {
    const { touched } = this;
    this.touched = undefined;
    this.aim = noAim;
    if (!touched?.isDragging) {
      touched?.release();
      return undefined;
    }
    this.board.hint(undefined);
    this.board.hover(undefined);
    this.tray.holder?.focus(false);
    return touched;
  }
}

/** Whether the finger moved far enough for a drag before it left the slot. Fast ones skip points in between. */
export function leavesAsDrag(slot: Candidate["slot"], down: Point, finger: Point): boolean {
  const travel = distance(down, finger);
  if (travel < tapTravel) return false;
  const share = tapTravel / travel;
  return contains(slot, {
    x: down.x + (finger.x - down.x) * share,
    y: down.y + (finger.y - down.y) * share,
  });
}

/** A held piece floats two cells above the finger, and less if the finger is low in the tray. */
export function liftAbove(
  finger: Point,
  pieceHeight: number,
  { cellWidth, trayCenter, trayHeight }: Pick<GameLayout, "cellWidth" | "trayCenter" | "trayHeight">,
): number {
  const low = clamp((finger.y - trayCenter.y) / (trayHeight / 2), 0, 1);
  return 2 * cellWidth + pieceHeight / 2 - 1.7 * cellWidth * low;
}
