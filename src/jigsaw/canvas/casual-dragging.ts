import { runInAction } from "mobx";
import type { Clock } from "../../base/clock";
import { centreOf, contains, distance, type Point } from "../../canvas/geometry";
import { tapTravel } from "../../canvas/pan-gesture";
import type { Mover } from "../../canvas/stage";
import { liftAbove } from "../../puzzle/canvas/tray/dragging";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { BlockJigsawCandidateList } from "./candidate-list";
import type { CasualBoard } from "./casual-board";
import type { CasualCandidate } from "./casual-candidate";
import { FingerSpeed } from "./finger-speed";
import type { Scene } from "./scene";

/** In pixels. After so much travel it is clear whether the finger scrolls the tray or takes a piece out of it. */
const undecidedTravel = 4;
/** In seconds. After so much time at rest it takes the piece as well. */
const undecidedTime = 0.15;

interface Held {
  readonly candidate: CasualCandidate;
  /** The piece's middle and the finger when it was taken. */
  readonly centre: Point;
  readonly down: Point;
  readonly fromBoard: boolean;
}

/**
 * What a finger does to a level: it takes pieces from the tray or from the board and lets them go over the board, or
 * it scrolls the tray. A piece in the tray answers the touch at once, and rises when it is clear that it is meant.
 */
export class CasualDragging implements Mover {
  /** The finger has moved since the last frame. */
  running = false;
  /** The piece in the tray on which the finger lies, undecided yet. */
  private touched: CasualCandidate | undefined;
  private touchTime = 0;
  private held: Held | undefined;
  /** Where the touch began; nothing before it. */
  private start: Point | undefined;
  private isDecided = false;
  private isScrolling = false;
  private finger: Point = { x: 0, y: 0 };
  /** Where the finger was when the last frame was drawn. */
  private shown = this.finger;
  private place: BoardPosition | undefined;
  private readonly speed: FingerSpeed;

  constructor(
    private readonly scene: Scene,
    private readonly board: Pick<CasualBoard, "hover" | "land" | "leave" | "mark">,
    private readonly tray: Pick<BlockJigsawCandidateList, "slots" | "waitingAt" | "candidateOf">,
    clock: Clock,
  ) {
    this.speed = new FingerSpeed(clock);
  }

  get isHolding(): boolean {
    return this.held !== undefined || this.touched !== undefined;
  }

  onPanStart(point: Point): void {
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
    this.follow();
  }

  onPanUpdate(point: Point): void {
    if (!this.start) return;
    const before = this.finger;
    this.speed.follow(point.x);
    if (!this.isDecided) {
      const way = { x: point.x - this.start.x, y: point.y - this.start.y };
      if (Math.abs(way.x) <= undecidedTravel && Math.abs(way.y) <= undecidedTravel) return;
      this.isDecided = true;
      this.isScrolling = this.scrolls(this.start, way);
      if (this.isScrolling) this.giveBack();
      else this.takeTouched();
    }
    this.finger = point;
    if (this.isScrolling) this.scroll(point.x - before.x);
    else if (!this.held) this.takeFromTray(point);
    this.follow();
  }

  /** Once a frame, however often the finger reports. */
  update(seconds = 0): void {
    this.running = false;
    if (this.touched) {
      this.touchTime += seconds;
      this.running = true;
      if (this.touchTime < undecidedTime) return;
      this.takeTouched();
    }
    const { held, finger } = this;
    if (!held) return;
    this.shown = finger;
    const { candidate, centre, down, fromBoard } = held;
    const { layout } = this.scene;
    const { area, side } = this.tray.slots;
    const lift = fromBoard
      ? 0.4 * layout.cellWidth
      : liftAbove(finger, candidate.viewport.height, {
          cellWidth: layout.cellWidth,
          trayCenter: centreOf(area),
          trayHeight: side,
        });
    candidate.moveTo({ x: centre.x + finger.x - down.x, y: centre.y + finger.y - down.y - lift });
    this.place = this.board.hover(candidate.piece, candidate.viewport);
  }

  onPanEnd(): void {
    if (this.isScrolling) this.tray.slots.scroll.fling(this.speed.now);
    // A finger rolls a little while it lifts: the piece lands where the last frame showed it, unless it was flung on.
    else if (this.running && distance(this.finger, this.shown) >= tapTravel) this.update();
    this.interruptDragging();
  }

  /** Whatever is held lands where it is, or goes back to the tray. */
  interruptDragging(): void {
    const { held, place } = this;
    this.start = undefined;
    this.isScrolling = false;
    if (!held || !place) {
      this.giveBack();
      return;
    }
    this.held = undefined;
    this.board.land();
    this.board.leave();
    runInAction(() => {
      this.scene.engine.drop(held.candidate.piece, place);
      held.candidate.onDropDown();
    });
  }

  /** Downwards or sideways, as long as there is more of the tray to see. Upwards leads to the board. */
  private scrolls(start: Point, way: Point): boolean {
    const { area, scroll } = this.tray.slots;
    if (!contains(area, start)) return false;
    const isUpright = Math.abs(way.y) > 0.5 * Math.abs(way.x);
    return isUpright ? way.y > 0 : scroll.canMove(way.x);
  }

  /** A finger that leaves the tray upwards takes the piece that it has come to. */
  private scroll(way: number): void {
    const { area, scroll } = this.tray.slots;
    scroll.moveBy(way);
    if (this.finger.y >= area.top) return;
    this.takeFromTray({ x: this.finger.x, y: centreOf(area).y });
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
    this.follow();
  }

  private giveBack(): void {
    const candidate = this.held?.candidate ?? this.touched;
    this.held = undefined;
    this.touched = undefined;
    this.place = undefined;
    this.board.leave();
    candidate?.onFailed();
  }

  private follow(): void {
    this.running = true;
    this.scene.stage.start(this);
  }
}
