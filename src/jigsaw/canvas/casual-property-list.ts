import { GameButtons } from "../../canvas/game-button";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround } from "../../canvas/geometry";
import { CasualPropertyBtn } from "./casual-property-btn";
import { HintBtn, type HintStock } from "./hint-btn";
import type { Scene } from "./scene";

/** What the buttons under the board do. */
export interface CasualProperties extends HintStock {
  useHintProperty(): void;
  reStartGame(): void;
}

/** The buttons between the board and the tray: the level anew, and a hint. */
export class CasualPropertyList implements GameObj {
  private readonly buttons: GameButtons;

  constructor(
    private readonly scene: Scene,
    row: Rect,
    actions: CasualProperties,
  ) {
    const { stage, layout } = scene;
    const side = 0.9 * row.height;
    // As far from the screen's edge as a cell of a 10 × 10 board is wide.
    const x = (layout.cellWidth * Math.max(scene.level.board.rows, 10)) / 10 + side / 2;
    const y = centreOf(row).y - 0.05 * row.height;
    const press = (act: () => void) => () => {
      scene.sounds.playOnClick();
      act();
    };
    const restart = press(() => actions.reStartGame());
    const hint = press(() => {
      if (actions.props.hint > 0 || actions.offersVideo) actions.useHintProperty();
    });
    this.buttons = new GameButtons(stage, [
      new CasualPropertyBtn(rectAround({ x, y }, side), "\ue80a", restart),
      new HintBtn(rectAround({ x: row.width - x, y }, side), actions, hint),
    ]);
  }

  tap(point: Point): void {
    if (!this.scene.engine.isOver) this.buttons.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.buttons.render(canvas);
  }
}
