import type { GameObj } from "../../canvas/game-obj";
import { centreOf } from "../../canvas/geometry";
import { GlidingHand } from "../../canvas/gliding-hand";
import type { BlockJigsawCandidateList } from "./candidate-list";
import { rectOnBoard } from "./casual-layout";
import type { Scene } from "./scene";

/** In a player's first levels, a hand that keeps showing how to drag the first visible piece to its place. */
export class TrayHand implements GameObj {
  private readonly hand: GlidingHand;

  constructor(
    private readonly scene: Scene,
    private readonly tray: BlockJigsawCandidateList,
    private readonly isHolding: () => boolean,
  ) {
    this.hand = new GlidingHand(scene.stage);
  }

  /** A player who holds a piece needs no hint at another one. */
  render(canvas: CanvasRenderingContext2D): void {
    const { level, layout } = this.scene;
    const { slots } = this.tray;
    const isNeeded = level.isGuideLevel && !this.isHolding();
    const next = isNeeded && level.pieces.find((piece) => !piece.place && slots.slotOf(piece).left >= 0);
    if (next) {
      const target = rectOnBoard(layout, next.shape, next.target);
      const { x, y } = centreOf(target);
      const finger = { x, y: y + slots.liftAbove(centreOf(target), target.height) };
      this.hand.show(centreOf(slots.slotOf(next)), finger, (canvas, finger, risen) =>
        this.tray.candidateOf(next)?.renderOver(canvas, finger, risen),
      );
    } else this.hand.show();
    this.hand.render(canvas);
  }
}
