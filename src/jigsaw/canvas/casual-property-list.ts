/*
 * Builds the restart and hint buttons from the row's rectangle and draws them in order. Taps pass
 * through a guard that asks the engine first, and then reach the actions given by the caller. The
 * hint button also reads its stock from that same actions object.
 */
import type { GameButton } from "../../canvas/game-button";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { S } from "../../texts/s";
import { CasualPropertyBtn } from "./casual-property-btn";
import { HintBtn, type HintStock } from "./hint-btn";
import type { Scene } from "./scene";

/** What the buttons under the board do. */
export interface CasualProperties extends HintStock {
  useHintProperty(): void;
  reStartGame(): void;
}

class RestartBtn extends CasualPropertyBtn {
  constructor(stage: Stage, area: Rect, onTap: () => unknown) {
    super(stage, area, "\ue80a", onTap);
  }

  get name(): string {
    return S.game_over_restart;
  }
}

/** The buttons between the board and the tray: restart, and a hint. */
export class CasualPropertyList implements GameObj {
  readonly buttons: readonly GameButton[];

  constructor({ engine, layout, stage }: Scene, row: Rect, actions: CasualProperties) {
    // A row 54 high gives buttons of 48.6. Their middle is raised by 2.7, so they touch the row's
    // top and leave the spare tenth below.
    const side = 0.9 * row.height;
    // As far from the screen's edge as a cell of a 10 × 10 board is wide.
    const x = layout.unitWidth + side / 2;
    const y = centreOf(row).y - 0.05 * row.height;
    // The engine is asked at each tap, not when the buttons are made, so buttons built during play
    // stop working once the game is over.
    const unlessOver = (act: () => void) => () => {
      if (!engine.isOver) act();
    };
    const restart = unlessOver(() => actions.reStartGame());
    // The same condition decides whether the hint button is drawn faded: without a hint or a video
    // on offer, a tap does nothing.
    const hint = unlessOver(() => {
      if (actions.props.hint > 0 || actions.offersVideo) actions.useHintProperty();
    });
    // The hint button mirrors the restart button. Subtracting x from the row's width is right only
    // for a row that starts at the canvas's left edge.
    this.buttons = [
      new RestartBtn(stage, rectAround({ x, y }, side), restart),
      new HintBtn(stage, rectAround({ x: row.width - x, y }, side), actions, hint),
    ];
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const button of this.buttons) button.render(canvas);
  }
}
