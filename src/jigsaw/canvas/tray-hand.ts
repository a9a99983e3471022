import { ease } from "../../base/easing";
import { lerp } from "../../base/numbers";
import { GameAnimation } from "../../canvas/game-animation";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf } from "../../canvas/geometry";
import { PointingHand } from "../../canvas/pointing-hand";
import { rectOnBoard } from "./casual-layout";
import type { Scene } from "./scene";
import type { TraySlots } from "./tray-slots";

/** In a player's first levels, a hand that carries the first piece of the tray to its place, again and again. */
export class TrayHand implements GameObj {
  private readonly hand: PointingHand;
  private readonly way: GameAnimation;

  constructor(
    private readonly scene: Scene,
    private readonly slots: TraySlots,
    private readonly isHolding: () => boolean,
  ) {
    this.hand = new PointingHand(scene.stage);
    this.way = new GameAnimation(scene.stage, 2, { curve: ease });
  }

  /** Whoever has a piece in hand needs no other one. */
  render(canvas: CanvasRenderingContext2D): void {
    const { engine, layout } = this.scene;
    const next = engine.pieces.find(({ place }) => !place);
    if (!engine.isGuideLevel || !next || this.isHolding()) return;
    // Goes on for as long as somebody shows it.
    if (!this.way.running) this.way.startAnimation();
    const from = centreOf(this.slots.slotOf(next));
    const to = centreOf(rectOnBoard(layout, next.shape, next.target));
    this.hand.render(canvas, {
      x: lerp(from.x, to.x, this.way.value),
      y: lerp(from.y, to.y, this.way.value),
    });
  }
}
