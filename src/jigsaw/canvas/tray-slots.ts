import { computed } from "mobx";
import { centreOf, contains, type Point, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { liftAbove } from "../../puzzle/canvas/tray/dragging";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import type { LevelInPlay } from "../engine/level-in-play";
import type { CasualLayout } from "./casual-layout";
import { TrayScroll } from "./tray-scroll";

const sidePadding = 10;
/** As a share of the tray's height. */
const endPadding = 0.16;
const gap = 20;
/** The half slot shows that the row continues. */
const slotsInView = 4.5;

/** The tray's row of slots. The pieces that aren't on the board fill them from the start. */
export class TraySlots {
  readonly area: Rect;
  readonly scroll: TrayScroll;
  /** The width and height of a slot. */
  readonly side: number;
  /** In cells: the length of the level's longest piece. */
  readonly longest: number;
  /** The scale at which the longest piece is as long as a slot. */
  readonly scale: number;
  private readonly unitWidth: number;

  constructor(
    private readonly level: Pick<LevelInPlay, "pieces">,
    { tray, cellWidth, unitWidth }: Pick<CasualLayout, "tray" | "cellWidth" | "unitWidth">,
    stage: Pick<Stage, "start" | "invalidate">,
  ) {
    this.area = tray;
    this.unitWidth = unitWidth;
    this.side = Math.min(
      (tray.width - sidePadding - 4 * gap) / slotsInView,
      (1 - 2 * endPadding) * tray.height,
    );
    this.longest = Math.max(...level.pieces.flatMap(({ shape }) => [shape.rows, shape.cols]));
    this.scale = this.side / (this.longest * cellWidth);
    this.scroll = new TrayScroll(stage, () => Math.min(0, tray.width - this.lengthOf(this.waiting.length)));
  }

  /** The number of a piece's slot. */
  indexOf(piece: JigsawPiece): number {
    return this.waiting.indexOf(piece);
  }

  slotOf(piece: JigsawPiece): Rect {
    return this.slotAt(this.indexOf(piece));
  }

  /** The piece whose slot contains this point. */
  pieceAt(point: Point): JigsawPiece | undefined {
    return this.waiting.find((_, index) => contains(this.slotAt(index), point));
  }

  /** How high a piece from the tray floats over the finger: the same on all boards, as fingers don't shrink. */
  liftAbove(finger: Point, pieceHeight: number): number {
    return liftAbove(finger, pieceHeight, {
      cellWidth: this.unitWidth,
      trayCenter: centreOf(this.area),
      trayHeight: this.side,
    });
  }

  /** Cached, as every frame reads it for every piece. */
  @computed private get waiting(): readonly JigsawPiece[] {
    return this.level.pieces.filter(({ place }) => !place);
  }

  private slotAt(index: number): Rect {
    const x = sidePadding + this.side / 2 + index * (this.side + gap) + this.scroll.offset;
    return rectAround({ x, y: centreOf(this.area).y }, this.side);
  }

  private lengthOf(slots: number): number {
    return 2 * sidePadding + slots * (this.side + gap) - gap;
  }
}
