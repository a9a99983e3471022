import type { CanvasGame, ScreenInsets } from "../canvas/game-canvas";
import type { Point, Size } from "../canvas/geometry";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { GuideStore } from "./guide-store";

const textOf = ({ x, y }: Point) => `Offset(${x.toFixed(1)}, ${y.toFixed(1)})`;

/** Tells analytics of each touch on the lessons, to find out where new players get lost. */
export class DragReports implements CanvasGame {
  private path: Point[] = [];
  private start: Point | undefined;
  private tapped: Point | undefined;

  constructor(
    private readonly game: CanvasGame,
    private readonly guide: Pick<GuideStore, "step" | "nextMove" | "engine">,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
  ) {}

  get layers() {
    return this.game.layers;
  }

  get isShown(): boolean {
    return this.game.isShown;
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.game.resize(size, insets);
  }

  onPanStart(point: Point): void {
    this.start = point;
    this.game.onPanStart(point);
  }

  onPanUpdate(point: Point): void {
    this.path.push(point);
    this.game.onPanUpdate(point);
  }

  onPanEnd(): void {
    this.report();
    this.game.onPanEnd();
  }

  onPanCancel(): void {
    this.report();
    this.game.onPanCancel();
  }

  onTap(point: Point): void {
    this.tapped = point;
    this.game.onTap(point);
  }

  private report(): void {
    const { step, nextMove, engine } = this.guide;
    this.analytics.logEventEx(`guide_drag_${step + 1}`, {
      parameters: {
        mode: "endless",
        drag_start: this.start && textOf(this.start),
        drag_down: this.tapped && textOf(this.tapped),
        drag_update: this.path.slice(-5).map(textOf).join(""),
        candidate: engine.tray
          .filter(({ used }) => !used)
          .map(({ shape }) => shape.toSimpleString())
          .join(""),
        hand_drag_anim: String(nextMove === "place"),
        hand_press_anim: String(nextMove !== "place"),
        is_rotate_pressed: String(engine.wantsRotate),
      },
    });
    this.start = undefined;
    this.tapped = undefined;
    this.path = [];
  }
}
