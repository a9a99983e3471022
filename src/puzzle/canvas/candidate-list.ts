/*
 * Draws the tray and finds the piece at a point. Both first bring the candidates in line with the
 * engine's pieces, so a touch and a frame work with the same objects. The slots are measured once,
 * on construction.
 */
import { CanvoSprite } from "../../canvas/canvo-sprite";
import type { GameObj } from "../../canvas/game-obj";
import { contains, type Point, type Rect } from "../../canvas/geometry";
import type { TrayPiece } from "../engine/tray-piece";
import { Candidate } from "./candidate";
import type { Scene } from "./scene";

/** The tray under the board, with the holder slot at its end. */
export class CandidateList implements GameObj {
  private readonly background: CanvoSprite | undefined;
  private readonly holderBackground: CanvoSprite;
  private readonly slots: readonly Rect[];
  private shown: readonly TrayPiece[] = [];
  private candidates: readonly Candidate[] = [];

  constructor(private readonly scene: Scene) {
    const { stage, theme, layout } = scene;
    this.slots = slotsOf(layout);
    if (theme.candidateListBg) this.background = new CanvoSprite(stage, theme.candidateListBg);
    this.holderBackground = new CanvoSprite(stage, theme.safeCandidateBg);
  }

  candidateAt(point: Point): Candidate | undefined {
    // The whole slot counts, not just the filled cells of the piece, and a used piece can't be
    // found.
    return this.follow().find(({ piece, slot }) => !piece.used && contains(slot, point));
  }

  get holderRect(): Rect {
    return this.slots[3] as Rect;
  }

  render(canvas: CanvasRenderingContext2D): void {
    const [first, , last] = this.slots as [Rect, Rect, Rect];
    // Reaches 8 beyond the first and third slots: the extra 16 in the width includes the 8 by
    // which the left edge moved.
    this.background?.render(canvas, {
      ...first,
      left: first.left - 8,
      width: last.left + last.width + 16 - first.left,
    });
    this.holderBackground.render(canvas, this.holderRect);
    for (const candidate of this.follow()) candidate.render(canvas);
  }

  /** One drawn piece for each piece that the engine deals. */
  private follow(): readonly Candidate[] {
    const { pieces } = this.scene.engine;
    // Compares the arrays by identity, so pieces changed within the same array don't cause a
    // rebuild.
    if (pieces !== this.shown) {
      // A piece that is still there keeps its candidate, and with it its position and size while
      // it is dragged.
      const known = new Map(this.candidates.map((candidate) => [candidate.piece, candidate]));
      this.candidates = pieces.map(
        (piece, slot) => known.get(piece) ?? new Candidate(this.scene, piece, this.slots[slot] as Rect),
      );
      this.shown = pieces;
    }
    return this.candidates;
  }
}

const slotGap = 3;

/** Three slots beside each other, then the square holder slot. */
export function slotsOf({ boardRect, boardPadding, trayCenter, trayHeight }: Scene["layout"]): Rect[] {
  const left = boardRect.left - boardPadding;
  const width = boardRect.width + 2 * boardPadding;
  const top = trayCenter.y - trayHeight / 2;
  // The 22 are 8 at either end and two gaps of 3. A width of 377 and a tray height of 91 give
  // slots of 84: they end at 266, their background at 274, and the holder starts 12 further on, at
  // 286.
  const slotWidth = (width - (12 + trayHeight) - 22) / 3;
  return [
    ...[0, 1, 2].map((slot) => ({
      left: left + 8 + slot * (slotWidth + slotGap),
      top,
      width: slotWidth,
      height: trayHeight,
    })),
    { left: left + width - trayHeight, top, width: trayHeight, height: trayHeight },
  ];
}
