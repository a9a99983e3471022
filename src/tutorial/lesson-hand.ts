import { lerp } from "../base/numbers";
import type { GameObj } from "../canvas/game-obj";
import { centreOf, type Point } from "../canvas/geometry";
import { GlidingHand } from "../canvas/gliding-hand";
import { PressingHand } from "../canvas/pressing-hand";
import { cellsAround } from "../puzzle/canvas/block-looks";
import type { Scene } from "../puzzle/canvas/scene";
import { traySlots } from "../puzzle/canvas/tray/tray-slots";
import { boardSize } from "../puzzle/rules/board-cells";
import { getMatched } from "../puzzle/rules/board-helper";
import type { CandidateData } from "../puzzle/rules/candidate-data";

/** What a lesson wants its player to do now. Its values are observable. */
interface TaughtMove {
  readonly nextMove: "turnOn" | "turn" | "place" | undefined;
  /** The cell to which the piece belongs. */
  readonly target: number;
}

/** Shows the next thing to do: to turn on turning, to turn the piece, to lay it into the gap. */
export class LessonHand implements GameObj {
  private readonly gliding: GlidingHand;
  private readonly pressing: PressingHand;

  constructor(
    private readonly lesson: TaughtMove,
    private readonly scene: Scene,
    private readonly rotateButton: Point | undefined,
    private readonly isAiming: () => boolean,
  ) {
    this.gliding = new GlidingHand(scene.stage);
    this.pressing = new PressingHand(scene.stage);
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { layout, screen } = this.scene;
    const { target, nextMove } = this.lesson;
    const piece = this.scene.engine.tray.find(({ used }) => !used);
    const slot =
      piece && !this.isAiming()
        ? traySlots(layout, screen.holder !== undefined).slots[piece.slot]
        : undefined;
    const place = slot && centreOf(slot);
    const gap = layout.cellRects[target];
    this.gliding.show(
      nextMove === "place" ? place : undefined,
      gap && centreOf(gap),
      piece && place && ((canvas, gone) => this.renderPiece(canvas, piece.shape, place, gone)),
    );
    if (nextMove === "turnOn") this.pressing.show(this.rotateButton);
    else this.pressing.show(nextMove === "turn" ? place : undefined);
    this.gliding.render(canvas);
    this.pressing.render(canvas);
  }

  /** On its way from the tray into the gap, the only place where it fits. */
  private renderPiece(
    canvas: CanvasRenderingContext2D,
    shape: CandidateData,
    from: Point,
    gone: number,
  ): void {
    const { engine, layout, looks } = this.scene;
    const [position] = getMatched(engine.board, shape, 1);
    const corner = position && layout.cellRects[position.row * boardSize + position.col];
    if (!corner) return;
    const pitch = layout.cellWidth + 1;
    const scale = lerp(layout.trayScale, 1, gone);
    canvas.translate(
      lerp(from.x, corner.left + (shape.cols * pitch) / 2, gone),
      lerp(from.y, corner.top + (shape.rows * pitch) / 2, gone),
    );
    canvas.scale(scale, scale);
    for (const { cell, rect } of cellsAround(shape, pitch, layout.cellWidth))
      looks.render(canvas, cell, rect);
  }
}
