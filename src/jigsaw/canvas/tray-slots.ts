import { computed } from "mobx";
import { centreOf, contains, type Point, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { liftAbove } from "../../puzzle/canvas/tray/dragging";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import type { LevelInPlay } from "../engine/level-in-play";
import type { CasualLayout } from "./casual-layout";
import { TrayScroll } from "./tray-scroll";

const sidePadding = 10;
/** Next to the tray's height. */
const endPadding = 0.16;
const gap = 20;
/** The row visibly goes on. */
const slotsInView = 4.5;

/** The tray's slots, one beside the other: those pieces that aren't on the board fill them from the start. */
export class TraySlots {
  readonly area: Rect;
  readonly scroll: TrayScroll;
  /** The width and height of a slot. */
  readonly side: number;
  /** In cells. No piece of the level is longer. */
  readonly longest: number;
  /** Makes that piece as long as a slot. */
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

  /** The piece in whose slot a point lies. */
  pieceAt(point: Point): JigsawPiece | undefined {
    return this.waiting.find((_, index) => contains(this.slotAt(index), point));
  }

  /** How high a piece from the tray floats over the finger, which is as large before large cells as before small ones. */
  liftAbove(finger: Point, pieceHeight: number): number {
    return liftAbove(finger, pieceHeight, {
      cellWidth: this.unitWidth,
      trayCenter: centreOf(this.area),
      trayHeight: this.side,
    });
  }

  /** Asked for with every piece of every frame. */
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
