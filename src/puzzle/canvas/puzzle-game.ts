import type { CanvasGame } from "../../canvas/game-canvas";
import type { Point, Size } from "../../canvas/geometry";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { ThemeStore } from "../../skins/theme-store";
import type { GameEngine } from "../engine/game-engine";
import { BlockLooks } from "./block-looks";
import { Board } from "./board";
import type { Candidate } from "./candidate";
import { CandidateList } from "./candidate-list";
import { measureLayout } from "./game-layout";
import type { Scene } from "./scene";

/** The canvas of a classic game: shows what the engine says, and hands it the player's moves. */
export class PuzzleGame implements CanvasGame {
  readonly stage: Stage;
  private board: Board | undefined;
  private tray: CandidateList | undefined;
  private dragged: Candidate | undefined;

  constructor(
    private readonly engine: GameEngine,
    private readonly themes: ThemeStore,
    pictures: Pictures,
  ) {
    this.stage = new Stage(pictures);
  }

  resize(size: Size): void {
    const layout = measureLayout(size, { insets: { top: 0, bottom: 0 }, bannerHeight: 53, hasPropRow: true });
    const theme = this.themes.gameTheme;
    const { engine, stage } = this;
    const scene: Scene = { engine, layout, theme, stage, looks: new BlockLooks(stage, theme) };
    this.board = new Board(scene);
    this.tray = new CandidateList(scene);
    stage.invalidate();
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.board?.render(canvas);
    this.tray?.render(canvas);
  }

  onPanStart(point: Point): void {
    if (this.engine.isOver) return;
    this.dragged = this.tray?.candidateAt(point);
    this.onPanUpdate(point);
  }

  onPanUpdate(point: Point): void {
    this.dragged?.drag(point);
    this.board?.hover(this.dragged);
    this.stage.invalidate();
  }

  onPanEnd(): void {
    const { dragged } = this;
    const matched = this.board?.hover(dragged);
    this.board?.hover(undefined);
    this.dragged = undefined;
    if (dragged && matched?.fits) this.engine.drop(dragged.piece, matched);
    else dragged?.putBack();
    this.stage.invalidate();
  }

  onPanCancel(): void {
    this.dragged?.putBack();
    this.dragged = undefined;
    this.board?.hover(undefined);
    this.stage.invalidate();
  }

  onTap(): void {}
}
