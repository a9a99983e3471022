import { ease } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { CachedDrawing } from "../../../canvas/cached-drawing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { GameAnimation } from "../../../canvas/game-animation";
import { GameButton } from "../../../canvas/game-button";
import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import { fillRounded } from "../../../canvas/rounded";
import { S } from "../../../texts/s";
import { type BarScene, renderPlate } from "./bar-buttons";

/** Opens the day's tasks, and shows how many prizes are waiting there. It spins whenever that number changes. */
export class TaskBtn extends GameButton {
  private readonly picture: CanvoSprite;
  private readonly badge: CachedDrawing;
  private readonly count = new CustomTextConfig({ colour: 0xffffffff, fontSize: 12, maxWidth: 14 });
  private readonly whirl: GameAnimation;
  private shown: number;
  /** Includes the prizes that are about to be shown. */
  private known: number;

  constructor(
    private readonly scene: BarScene,
    area: Rect,
  ) {
    super(scene.stage, area, () => scene.events.onClickGameBtn?.("task"));
    this.picture = new CanvoSprite(scene.stage, "assets/images/game/task.webp");
    const badge = { left: area.left + area.width - 14.5, top: area.top - 3, width: 16, height: 16 };
    this.badge = new CachedDrawing(badge, (canvas) => this.drawBadge(canvas, badge));
    this.whirl = new GameAnimation(scene.stage, 1.5);
    this.shown = this.waiting;
    this.known = this.shown;
  }

  get name(): string {
    return this.waiting > 0 ? `${S.daily_task_title}: ${this.waiting}` : S.daily_task_title;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    if (this.waiting !== this.known) this.scene.stage.later(() => this.showNumber());
    this.known = this.waiting;
    this.shown = Math.min(this.shown, this.known);
    renderPlate(canvas, this.area, this.scene);
    this.renderPicture(canvas);
    if (this.shown > 0) this.badge.render(canvas, `${this.shown}`);
  }

  private showNumber(): void {
    this.shown = this.waiting;
    this.whirl.startAnimation();
  }

  private get waiting(): number {
    return this.scene.tasks.taskDoneCount;
  }

  /** It grows, spins twice, and shrinks again. */
  private renderPicture(canvas: CanvasRenderingContext2D): void {
    const { x, y } = centreOf(this.area);
    const { running, value } = this.whirl;
    const width = 0.62 * this.area.width;
    const place = { ...rectAround({ x: 0, y: 0 }, width), height: (width * 90) / 86 };
    canvas.save();
    canvas.translate(x, y - 1);
    if (running) {
      const size = lerp(1, 1.5, ease(Math.min(1, 3 * value, 3 * (1 - value))));
      canvas.rotate(4 * Math.PI * ease(value));
      canvas.scale(size, size);
    }
    this.picture.render(canvas, place);
    canvas.restore();
  }

  private drawBadge(canvas: CanvasRenderingContext2D, badge: Rect): void {
    const { left, top, width } = badge;
    fillRounded(canvas, badge, 8, 0xffffffff);
    fillRounded(canvas, { left: left + 1, top: top + 1, width: width - 2, height: width - 2 }, 7, 0xfff44336);
    this.count.render(canvas, `${this.shown}`, centreOf(badge));
  }
}
