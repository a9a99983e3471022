import { renderContainer } from "../../canvas/bar-container";
import { CachedDrawing } from "../../canvas/cached-drawing";
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { GameButton } from "../../canvas/game-button";
import type { GameObj } from "../../canvas/game-obj";
import { centreOf, inflated, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { colorful } from "../../skins/themes/colorful";
import { S } from "../../texts/s";
import type { LevelEvents } from "./played-level";

const gap = 12;

const pictures = {
  back: "assets/images/main/back.webp",
  menu: "assets/images/activity/settings.webp",
};

/** The bar above every level, with buttons to go back and to open the menu, and room between them. */
export class LevelBar implements GameObj {
  /** The room between the buttons. */
  readonly inner: Rect;
  readonly buttons: readonly GameButton[];
  private readonly background: CachedDrawing;

  constructor(stage: Stage, bar: Rect, events: Pick<LevelEvents, "onTapBar">) {
    const middle = centreOf(bar);
    const side = Math.min(0.42 * bar.height, 44);
    const container = rectAround(middle, bar.width - 2 * (side + gap), 0.72 * bar.height);
    this.inner = inflated(container, -6);
    const button = (x: number, type: keyof typeof pictures) =>
      new LevelBtn(stage, rectAround({ x, y: middle.y }, side), type, () => events.onTapBar(type));
    this.buttons = [button(bar.left + side / 2, "back"), button(bar.left + bar.width - side / 2, "menu")];
    this.background = new CachedDrawing(inflated(bar, 1), (canvas) =>
      renderContainer(canvas, container, colorful),
    );
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.background.render(canvas);
    for (const button of this.buttons) button.render(canvas);
  }
}

class LevelBtn extends GameButton {
  private readonly picture: CanvoSprite;

  constructor(
    stage: Stage,
    area: Rect,
    private readonly type: keyof typeof pictures,
    onTap: () => unknown,
  ) {
    super(stage, area, onTap);
    this.picture = new CanvoSprite(stage, pictures[type]);
  }

  get name(): string {
    return this.type === "back" ? S.load_failed_back : S.game_menu;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    this.picture.render(canvas, this.area);
  }
}
