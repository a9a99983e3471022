import { reaction } from "mobx";
import type { Random } from "../../base/random";
import type { CanvasGame } from "../../canvas/game-canvas";
import type { Point, Size } from "../../canvas/geometry";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import type { ThemeStore } from "../../skins/theme-store";
import type { GameEngine } from "../engine/game-engine";
import { BlockLooks } from "./block-looks";
import { Board } from "./board";
import type { Candidate } from "./candidate";
import { CandidateList } from "./candidate-list";
import { measureLayout } from "./game-layout";
import type { GameScreen } from "./game-screen";
import type { Scene } from "./scene";

interface CanvasServices {
  readonly themes: ThemeStore;
  readonly pictures: Pictures;
  readonly sounds: SoundUtil;
  readonly vibration: VibrateUtil;
  readonly random: Random;
}

/** The canvas of a classic game: shows what the engine says, and hands it the player's moves. */
export class PuzzleGame implements CanvasGame {
  readonly stage: Stage;
  /** Releases what the canvas follows. */
  readonly dispose: () => void;
  private size: Size | undefined;
  private board: Board | undefined;
  private tray: CandidateList | undefined;
  private dragged: Candidate | undefined;

  constructor(
    private readonly engine: GameEngine,
    private readonly screen: GameScreen,
    private readonly services: CanvasServices,
  ) {
    this.stage = new Stage(services.pictures);
    this.dispose = reaction(
      () => services.themes.gameTheme,
      () => {
        engine.restyle();
        this.build();
      },
    );
  }

  resize(size: Size): void {
    this.size = size;
    this.build();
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

  /** Everything on the canvas, anew for this size and skin. */
  private build(): void {
    if (!this.size) return;
    const { engine, screen, stage } = this;
    const { themes, sounds, vibration, random } = this.services;
    const theme = themes.gameTheme;
    const layout = measureLayout(this.size, {
      insets: { top: 0, bottom: 0 },
      bannerHeight: 53,
      hasPropRow: true,
    });
    const looks = new BlockLooks(stage, theme);
    const scene: Scene = { engine, screen, layout, theme, looks, stage, sounds, vibration, random };
    this.board = new Board(scene);
    this.tray = new CandidateList(scene);
    stage.invalidate();
  }
}
