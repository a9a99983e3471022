/*
 * Draws the hint over a lesson's board: a hand that glides from the tray to the gap, one that
 * presses the piece, or one that presses the rotate button inside a glow. Each `render` reads the
 * next move and the tray afresh, gives both hands a target or `undefined`, and then renders them.
 */
import { lerp } from "../base/numbers";
import { CachedDrawing } from "../canvas/cached-drawing";
import type { GameObj } from "../canvas/game-obj";
import { centreOf, inflated, type Point, type Rect } from "../canvas/geometry";
import { GlidingHand } from "../canvas/gliding-hand";
import { PressingHand } from "../canvas/pressing-hand";
import { fillRounded } from "../canvas/rounded";
import { cellsAround } from "../puzzle/canvas/block-looks";
import { centreOnBoard } from "../puzzle/canvas/game-layout";
import type { Scene } from "../puzzle/canvas/scene";
import { heldCellWidth } from "../puzzle/canvas/tray/candidate";
import { liftAbove } from "../puzzle/canvas/tray/dragging";
import { traySlots } from "../puzzle/canvas/tray/tray-slots";
import { getMatched } from "../puzzle/rules/board-helper";
import type { CandidateData } from "../puzzle/rules/candidate-data";

/** What the player has to do next. Observable. */
interface TaughtMove {
  readonly nextMove: "turnOn" | "turn" | "place" | undefined;
}

/**
 * Used for both the cached area and the clip of the glow, which have to cover the same rectangle.
 */
const glowReach = 24;

/** Shows the next move: switch turning on, turn the piece, or drag it into the gap. */
export class LessonHand implements GameObj {
  private readonly gliding: GlidingHand;
  private readonly pressing: PressingHand;
  private readonly glow: CachedDrawing | undefined;

  constructor(
    private readonly lesson: TaughtMove,
    private readonly scene: Scene,
    private readonly rotateButton: Rect | undefined,
    private readonly isAiming: () => boolean,
  ) {
    if (rotateButton)
      this.glow = new CachedDrawing(inflated(rotateButton, glowReach), (canvas) =>
        renderGlow(canvas, rotateButton),
      );
    this.gliding = new GlidingHand(scene.stage);
    this.pressing = new PressingHand(scene.stage);
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { layout, screen } = this.scene;
    const { nextMove } = this.lesson;
    const piece = this.scene.engine.tray.find(({ used }) => !used);
    // While the player aims there is no slot and so no `place`, which leaves the gliding hand and
    // the hand on the piece without a target. The hand on the rotate button doesn't depend on
    // this.
    const slot =
      piece && !this.isAiming()
        ? traySlots(layout, screen.holder !== undefined).slots[piece.slot]
        : undefined;
    const place = slot && centreOf(slot);
    this.gliding.show(
      nextMove === "place" ? place : undefined,
      piece && this.fingerFor(piece.shape),
      piece && ((canvas, finger, risen) => this.renderPiece(canvas, piece.shape, finger, risen)),
    );
    // The glow is drawn before the hands, so that they lie on top of it.
    if (nextMove === "turnOn") {
      this.glow?.render(canvas);
      this.pressing.show(this.rotateButton && centreOf(this.rotateButton));
    } else this.pressing.show(nextMove === "turn" ? place : undefined);
    this.gliding.render(canvas);
    this.pressing.render(canvas);
  }

  /** Where the finger has to let go for the piece to land in the gap, the only place where it fits. */
  private fingerFor(shape: CandidateData): Point | undefined {
    const { engine, layout } = this.scene;
    // Without a match, `gap` and the result are `undefined`.
    const [place] = getMatched(engine.board, shape, 1);
    const gap = place && centreOnBoard(layout, shape, place);
    // A dragged piece floats above the finger, so the finger has to stop below the gap. If the gap
    // is at y 300 and the lift is 80, the finger goes to y 380.
    return gap && { x: gap.x, y: gap.y + liftAbove(gap, shape.rows * (layout.cellWidth + 1), layout) };
  }

  /** Draws the piece as it looks while the player drags it. */
  private renderPiece(
    canvas: CanvasRenderingContext2D,
    shape: CandidateData,
    finger: Point,
    risen: number,
  ): void {
    const { layout, looks } = this.scene;
    const pitch = layout.cellWidth + 1;
    // At `risen` 0 the piece has its tray size and lies at the finger; at 1 it has full size and
    // full lift. With a tray scale of 0.5, a `risen` of 0.5 gives a scale of 0.75 and half the
    // lift.
    const scale = lerp(layout.trayScale, 1, risen);
    // Moving comes before scaling, so that the lift isn't shrunk along with the piece.
    canvas.translate(finger.x, finger.y - risen * liftAbove(finger, shape.rows * pitch, layout));
    canvas.scale(scale, scale);
    for (const { cell, rect } of cellsAround(shape, pitch, heldCellWidth(layout)))
      looks.render(canvas, cell, rect);
  }
}

/** Draws a glow around a button, but not over it. */
function renderGlow(canvas: CanvasRenderingContext2D, button: Rect): void {
  const { left, top, width, height } = button;
  const all = inflated(button, glowReach);
  // Both outlines form one path, and the even-odd rule keeps just the ring between them. The fill
  // below is cut away inside the button, and its shadow stays visible around it.
  canvas.beginPath();
  canvas.rect(all.left, all.top, all.width, all.height);
  canvas.roundRect(left, top, width, height, (2 / 7) * height);
  canvas.clip("evenodd");
  canvas.shadowColor = "#fe97ff";
  // Canvas shadows ignore the transform, so the blur is scaled by hand: at a scale of 2 it is 32.
  canvas.shadowBlur = 16 * canvas.getTransform().a;
  fillRounded(canvas, button, (2 / 7) * height, 0xfffe97ff);
}
