import { renderContainer } from "../../canvas/bar-container";
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { GameButton, GameButtons } from "../../canvas/game-button";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, inflated, type Point, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { Still } from "../../canvas/still";
import { colorful } from "../../skins/themes/colorful";
import type { LevelEvents } from "./played-level";

const gap = 12;

/** What stands over every level: the way out, the menu, and room between them. */
export class LevelBar implements GameObj {
  /** Between the buttons. */
  readonly inner: Rect;
  private readonly buttons: GameButtons;
  private readonly ground: Still;

  constructor(stage: Stage, bar: Rect, events: Pick<LevelEvents, "onTapBar">) {
    const middle = centreOf(bar);
    const side = Math.min(0.42 * bar.height, 44);
    const container = rectAround(middle, bar.width - 2 * (side + gap), 0.72 * bar.height);
    this.inner = inflated(container, -6);
    const button = (x: number, picture: string, type: "back" | "menu") =>
      new PictureBtn(stage, rectAround({ x, y: middle.y }, side), picture, () => events.onTapBar(type));
    const buttons = [
      button(bar.left + side / 2, "assets/images/main/back.webp", "back"),
      button(bar.left + bar.width - side / 2, "assets/images/activity/settings.webp", "menu"),
    ];
    this.buttons = new GameButtons(stage, buttons);
    this.ground = new Still(inflated(bar, 1), (canvas) => {
      renderContainer(canvas, container, colorful);
      this.buttons.render(canvas);
    });
  }

  tap(point: Point): void {
    this.buttons.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.ground.render(canvas);
  }
}

class PictureBtn extends GameButton {
  private readonly picture: CanvoSprite;

  constructor(stage: Stage, area: Rect, path: string, onTap: () => void) {
    super(area, onTap);
    this.picture = new CanvoSprite(stage, path);
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    this.picture.render(canvas, this.area);
  }
}
