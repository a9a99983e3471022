import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import type { Rect } from "../../../canvas/geometry";
import type { Scene } from "../scene";

/** The dark veil over a lost game. It opens from the board's middle line and stays for as long as that board does. */
export class BoardVeil implements GameObj {
  private covered: Scene["engine"]["board"] | undefined;
  private opening: GameAnimation | undefined;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "stage" | "layout">,
    private readonly rect: Rect,
  ) {
    if (scene.engine.isOver) this.covered = scene.engine.board;
  }

  open(onFinish: () => void): void {
    this.covered = this.scene.engine.board;
    this.opening = new GameAnimation(this.scene.stage, 0.4, { onFinish });
    this.opening.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.covered !== this.scene.engine.board) return;
    const { left, top, width, height } = this.rect;
    const shown = height * (this.opening?.running ? this.opening.value : 1);
    canvas.fillStyle = "rgb(0 0 0 / 0.5)";
    canvas.beginPath();
    canvas.roundRect(left, top + (height - shown) / 2, width, shown, this.scene.layout.boardPadding);
    canvas.fill();
  }
}
