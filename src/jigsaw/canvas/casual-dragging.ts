import type { Clock } from "../../base/clock";
import { atOnce, next } from "../../base/frames";
import { centreOf, contains, distance, type Point } from "../../canvas/geometry";
import { tapTravel } from "../../canvas/pan-gesture";
import type { Mover } from "../../canvas/stage";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { BlockJigsawCandidateList } from "./candidate-list";
import type { CasualBoard } from "./casual-board";
import type { CasualCandidate } from "./casual-candidate";
import { rectOnBoard } from "./casual-layout";
import { FingerSpeed } from "./finger-speed";
import type { Scene } from "./scene";

/** In pixels. After this distance it is clear whether the finger scrolls the tray or takes a piece out of it. */
const undecidedTravel = 4;
/** In seconds. A finger that rests this long takes the piece, too. */
const undecidedTime = 0.15;

interface Held {
  readonly candidate: CasualCandidate;
  /** The positions of the piece's middle and of the finger when the piece was taken. */
  readonly centre: Point;
  readonly down: Point;
  readonly fromBoard: boolean;
}

/**
 * Handles touches in a level: a finger drags pieces from the tray or the board and drops them on the board, or scrolls
 * the tray. A piece in the tray responds to a touch at once, but rises only when it is clear that the finger takes it.
 */
export class CasualDragging implements Mover {
  /** True while the last frame shows another place than the piece would take now, or while a touch is undecided. */
  running = false;
  /** The piece in the tray under the finger, while it is undecided whether the finger takes it or scrolls. */
  private touched: CasualCandidate | undefined;
  private touchTime = 0;
  private held: Held | undefined;
  /** Where the current touch began. */
  private start: Point | undefined;
  private isDecided = false;
  private isScrolling = false;
  private finger: Point = { x: 0, y: 0 };
  /** Where the finger was when the last frame was drawn. */
  private shown = this.finger;
  private place: BoardPosition | undefined;
  private nextPlace: BoardPosition | undefined;
  /** The piece is shown as landed at once; the results follow in a later frame, or at the next touch. */
  private landing = () => {};
  private readonly speed: FingerSpeed;

  constructor(
    private readonly scene: Scene,
    private readonly board: Pick<CasualBoard, "placeUnder" | "hover" | "land" | "leave" | "mark">,
    private readonly tray: Pick<BlockJigsawCandidateList, "slots" | "waitingAt" | "candidateOf">,
    clock: Clock,
    private readonly drop: (candidate: CasualCandidate, place: BoardPosition) => void,
  ) {
    this.speed = new FingerSpeed(clock);
  }

  get isHolding(): boolean {
    return this.held !== undefined || this.touched !== undefined;
  }

  holds(candidate: CasualCandidate): boolean {
    return this.held?.candidate === candidate;
  }

  onPanStart(point: Point): void {
    // The last piece may still have to land.
    atOnce(this.landing);
    if (this.scene.engine.isOver) return;
    this.start = point;
    this.finger = point;
    this.shown = point;
    this.isDecided = false;
    this.isScrolling = false;
    this.speed.begin(point.x);
    const { area, scroll } = this.tray.slots;
    if (!contains(area, point)) {
      this.takeFromBoard(point);
      return;
    }
    scroll.stop();
    this.touched = this.tray.waitingAt(point);
    this.touchTime = 0;
    this.touched?.onTouch();
    this.follow(point);
  }

  onPanUpdate(point: Point): void {
    if (!this.start) return;
    this.speed.follow(point.x);
    if (!this.isDecided) {
      const travel = { x: point.x - this.start.x, y: point.y - this.start.y };
      if (Math.abs(travel.x) <= undecidedTravel && Math.abs(travel.y) <= undecidedTravel) return;
      this.isDecided = true;
      this.isScrolling = this.scrolls(this.start, travel);
      if (this.isScrolling) this.giveBack();
      else this.takeTouched();
    }
    if (this.isScrolling) this.scroll(point);
    else if (!this.held) this.takeFromTray(point);
    this.follow(point);
  }

  update(seconds: number): void {
    this.running = false;
    if (this.touched) {
      this.touchTime += seconds;
      this.running = true;
      if (this.touchTime < undecidedTime) return;
      this.takeTouched();
    }
    this.showPlace();
  }

  onPanEnd(): void {
    if (this.isScrolling) this.tray.slots.scroll.fling(this.speed.now);
    // Fingers roll while they lift: the piece lands where the last frame showed it, unless it was flung on.
    else if (this.running && distance(this.finger, this.shown) >= tapTravel) this.showPlace();
    this.letGo();
  }

  /** Drops a held piece where it is, or sends it back to the tray. */
  interruptDragging(): void {
    atOnce(this.landing);
    this.letGo();
    atOnce(this.landing);
  }

  /** While a piece is held, other fingers touch buttons by accident. A piece that has just been dropped lands first. */
  allowsTaps(): boolean {
    atOnce(this.landing);
    return !this.isHolding;
  }

  private letGo(): void {
    const { held, place } = this;
    this.start = undefined;
    this.isScrolling = false;
    if (held && place) this.settleOn(held.candidate, place);
    else this.giveBack();
  }

  private settleOn(candidate: CasualCandidate, place: BoardPosition): void {
    const { layout, sounds } = this.scene;
    this.nextPlace = place;
    candidate.moveTo(centreOf(rectOnBoard(layout, candidate.piece.shape, place)));
    sounds.playOnMotionDown();
    this.landing = () => {
      this.held = undefined;
      this.board.land();
      this.board.leave();
      this.drop(candidate, place);
    };
    next(this.landing);
  }

  private showPlace(): void {
    if (!this.held) return;
    this.place = this.nextPlace;
    this.board.hover(this.held.candidate.piece, this.place);
  }

  /** Downwards scrolls, and sideways as long as there is more to see. Upwards leads to the board. */
  private scrolls(start: Point, travel: Point): boolean {
    const { area, scroll } = this.tray.slots;
    if (!contains(area, start)) return false;
    const isUpright = Math.abs(travel.y) > 0.5 * Math.abs(travel.x);
    return isUpright ? travel.y > 0 : scroll.canMove(travel.x);
  }

  /** A finger that leaves the tray upwards takes the piece under it. */
  private scroll({ x, y }: Point): void {
    const { area, scroll } = this.tray.slots;
    scroll.moveBy(x - this.finger.x);
    if (y >= area.top) return;
    this.takeFromTray({ x, y: centreOf(area).y });
    this.isScrolling = !this.held;
  }

  private takeTouched(): void {
    const { touched, start } = this;
    this.touched = undefined;
    if (start) this.take(touched, start, false);
  }

  private takeFromTray(point: Point): void {
    this.take(this.tray.waitingAt(point), point, false);
  }

  private takeFromBoard(point: Point): void {
    const { engine, layout } = this.scene;
    const { left, top } = layout.boardRect;
    const pitch = layout.cellWidth + 1;
    const piece = engine.pieceAt({
      row: Math.floor((point.y - top) / pitch),
      col: Math.floor((point.x - left) / pitch),
    });
    this.take(this.tray.candidateOf(piece), point, true);
    if (piece) engine.lift(piece);
  }

  private take(candidate: CasualCandidate | undefined, down: Point, fromBoard: boolean): void {
    if (!candidate) return;
    candidate.onDrag();
    this.held = { candidate, centre: centreOf(candidate.viewport), down, fromBoard };
    // A tap on the board leaves its piece where it is.
    this.place = candidate.piece.place;
    this.board.mark(candidate.piece);
    this.follow(this.finger);
    this.running = true;
    this.scene.stage.start(this);
  }

  private giveBack(): void {
    const candidate = this.held?.candidate ?? this.touched;
    this.held = undefined;
    this.touched = undefined;
    this.place = undefined;
    this.board.leave();
    candidate?.onFailed();
  }

  /** The held piece follows the finger at once; only the light under it waits for the next frame. */
  private follow(finger: Point): void {
    if (!this.running) this.shown = this.finger;
    this.finger = finger;
    if (this.held) this.nextPlace = this.move(this.held);
    this.running = this.touched !== undefined || !isSamePlace(this.nextPlace, this.place);
    if (this.running) this.scene.stage.start(this);
  }

  /** Returns where the piece would land. */
  private move({ candidate, centre, down, fromBoard }: Held): BoardPosition | undefined {
    const { finger } = this;
    const lift = fromBoard
      ? 0.4 * this.scene.layout.cellWidth
      : this.tray.slots.liftAbove(finger, candidate.viewport.height);
    candidate.moveTo({ x: centre.x + finger.x - down.x, y: centre.y + finger.y - down.y - lift });
    return this.board.placeUnder(candidate.piece, candidate.viewport);
  }
}

const isSamePlace = (one: BoardPosition | undefined, other: BoardPosition | undefined): boolean =>
  one?.row === other?.row && one?.col === other?.col;
