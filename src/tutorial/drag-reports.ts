/*
 * Stands between the canvas and a game: touches are noted here and passed on to the game, which
 * does the actual work. The points gathered during a gesture become one analytics event, together
 * with the lesson's state at that moment, and are then cleared for the next gesture. Whether the
 * event is built before or after the game reacts decides which state it shows.
 */
import type { GameButton } from "../canvas/game-button";
import type { CanvasGame, ScreenInsets } from "../canvas/game-canvas";
import { centreOf, type Point, type Size } from "../canvas/geometry";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { GuideStore } from "./guide-store";

/**
 * The point (12.34, 5) becomes "Offset(12.3, 5.0)".
 */
const textOf = ({ x, y }: Point) => `Offset(${x.toFixed(1)}, ${y.toFixed(1)})`;

interface TaughtGame extends Pick<GuideStore, "nextMove" | "engine"> {
  /** The lesson's number, from 0; `undefined` after the lessons. */
  readonly step: number | undefined;
}

/** Logs touches during the lessons, to find out where new players get stuck. */
export class DragReports implements CanvasGame {
  private path: Point[] = [];
  private start: Point | undefined;
  private tapped: Point | undefined;

  constructor(
    private readonly game: CanvasGame,
    private readonly guide: TaughtGame,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
    /** In the daily challenge's lesson, only interrupted drags are logged. */
    private readonly mode: "endless" | "daily" = "endless",
  ) {}

  get layers() {
    return this.game.layers;
  }

  get isShown(): boolean {
    return this.game.isShown;
  }

  get buttons(): readonly GameButton[] {
    return this.game.buttons;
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
    // Comes before the game's own `onPanEnd`, so that the tray and the next move are logged as
    // they were during the drag.
    if (this.mode === "endless") this.report();
    this.forget();
    this.game.onPanEnd();
  }

  /**
   * An interrupted drag is logged in both modes.
   */
  onPanCancel(): void {
    this.report();
    this.forget();
    this.game.onPanCancel();
  }

  /**
   * Logs nothing itself: the point is kept until the next report or the end of the next gesture.
   */
  onTap(point: Point): void {
    this.tapped = point;
    this.game.onTap?.(point);
  }

  tapButton(button: GameButton): unknown {
    // The game goes first here, so the event shows the state after the button has worked.
    const result = this.game.tapButton(button);
    // A button comes without a touch point, so its centre serves as both start and tap.
    this.start = centreOf(button.area);
    this.tapped = this.start;
    if (this.mode === "endless") this.report();
    this.forget();
    return result;
  }

  private report(): void {
    const { step, nextMove, engine } = this.guide;
    if (step === undefined) return;
    // Step 0 is logged as `guide_drag_1`. Of the path, the last five points are sent: of seven,
    // the third to the seventh.
    this.analytics.logEventEx(`guide_drag_${step + 1}`, {
      parameters: {
        mode: this.mode,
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
  }

  /**
   * Also needed when nothing was logged, or the next report would contain points of an earlier
   * gesture.
   */
  private forget(): void {
    this.start = undefined;
    this.tapped = undefined;
    this.path = [];
  }
}
