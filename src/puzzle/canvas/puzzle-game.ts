import { observableRef, reaction, runInAction } from "mobx";
import type { Random } from "../../base/random";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import type { Point, Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { DevicesUtils } from "../../device/devices-utils";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import type { GameTheme } from "../../skins/game-theme";
import type { ThemeStore } from "../../skins/theme-store";
import type { GameEngine } from "../engine/game-engine";
import type { TrayPiece } from "../engine/tray-piece";
import type { MatchedData } from "../rules/matched-data";
import { GameBar } from "./bar/game-bar";
import { BlockLooks } from "./block-looks";
import { Board } from "./board/board";
import { measureLayout } from "./game-layout";
import { initResource, soonNeeded } from "./game-resources";
import type { GameScreen } from "./game-screen";
import { Praise, type PraiseServices } from "./praise/praise";
import { PropertyList } from "./props/property-list";
import type { Scene } from "./scene";
import { CandidateList } from "./tray/candidate-list";
import { Dragging } from "./tray/dragging";

interface CanvasServices extends PraiseServices {
  readonly themes: ThemeStore;
  readonly pictures: Pictures;
  readonly sounds: SoundUtil;
  readonly vibration: VibrateUtil;
  readonly random: Random;
}

interface Surface {
  readonly size: Size;
  readonly insets: ScreenInsets;
}

/** Everything on the canvas. Another size or another skin makes it all anew. */
interface GameObjects {
  readonly theme: GameTheme;
  readonly bar: GameBar;
  readonly board: Board;
  readonly props: PropertyList | undefined;
  readonly tray: CandidateList;
  readonly dragging: Dragging;
  readonly praise: Praise;
}

/** The canvas of a classic game: shows what the engine says, and hands it the player's moves. */
export class PuzzleGame implements CanvasGame {
  /** What is drawn anew together. Under a dragged piece, most frames leave the board and its surroundings alone. */
  readonly layers: readonly [controls: Layer, board: Layer, hand: Layer];
  /** Nothing until the pictures of the first frame are there. */
  @observableRef accessor objects: GameObjects | undefined;
  private shownOn: Surface | undefined;
  private readonly reactions: readonly (() => void)[];

  constructor(
    private readonly engine: GameEngine,
    private readonly screen: GameScreen,
    private readonly services: CanvasServices,
  ) {
    const layer = (render: Layer["render"]): Layer => ({ stage: new Stage(services.pictures), render });
    this.layers = [
      layer((canvas) => {
        this.objects?.props?.render(canvas);
        this.objects?.bar.render(canvas);
      }),
      layer((canvas) => this.objects?.board.render(canvas)),
      layer((canvas) => {
        this.objects?.tray.render(canvas);
        this.objects?.praise.render(canvas);
      }),
    ];
    this.reactions = [
      reaction(
        () => services.themes.gameTheme,
        () => this.show(),
      ),
      // A game that ends or begins anew leaves nothing under the finger.
      reaction(
        () => [engine.isOver, engine.pieces],
        () => this.interruptDragging(),
      ),
      reaction(
        () => this.objects !== undefined && engine.isOver,
        (isOver) => isOver && this.showGameOver(),
      ),
    ];
  }

  /** Releases what the canvas follows. */
  dispose(): void {
    for (const stop of this.reactions) stop();
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.shownOn = { size, insets };
    void this.show();
  }

  onPanStart(point: Point): void {
    if (!this.engine.isOver) this.objects?.dragging.onPanStart(point);
  }

  onPanUpdate(point: Point): void {
    this.objects?.dragging.onPanUpdate(point);
  }

  onPanEnd(): void {
    this.objects?.dragging.onPanEnd();
  }

  onPanCancel(): void {
    this.interruptDragging();
  }

  /** Whatever lies under the finger gets the tap, also when the game is over. */
  onTap(point: Point): void {
    this.objects?.bar.tap(point);
    this.objects?.props?.tap(point);
    this.objects?.tray.tap(point);
  }

  /** Something takes over, a dialog for one: a held piece goes back to its slot. */
  interruptDragging(): void {
    this.objects?.dragging.interruptDragging();
  }

  /** Announces the round after the completed one. What the player earned can be paid when this resolves. */
  async showRoundToast(completedRound: number): Promise<void> {
    await this.objects?.praise.showRoundToast(completedRound);
  }

  /** Until the pictures of a new skin are there, the old one stays. */
  private async show(): Promise<void> {
    const { shownOn } = this;
    const { pictures, themes } = this.services;
    const theme = themes.gameTheme;
    if (!shownOn) return;
    await initResource(pictures, theme);
    // Meanwhile there may be another size or skin, which comes by itself.
    if (shownOn !== this.shownOn || theme !== themes.gameTheme) return;
    if (this.objects && this.objects.theme !== theme) this.engine.restyle();
    this.interruptDragging();
    runInAction(() => {
      this.objects = this.build(theme, shownOn);
    });
    void pictures.preCacheList(soonNeeded);
  }

  private build(theme: GameTheme, { size, insets }: Surface): GameObjects {
    const { engine, screen } = this;
    const { sounds, vibration, random } = this.services;
    const layout = measureLayout(size, {
      insets,
      bannerHeight: DevicesUtils.isTablet() ? 93 : 53,
      hasPropRow: true,
    });
    const sceneOn = ({ stage }: Layer): Scene => {
      const looks = new BlockLooks(stage, theme);
      return { engine, screen, layout, theme, looks, stage, sounds, vibration, random };
    };
    const controls = sceneOn(this.layers[0]);
    const hand = sceneOn(this.layers[2]);

    const bar = new GameBar(controls);
    const props = layout.propRow && new PropertyList(controls, layout.propRow);
    const board = new Board(sceneOn(this.layers[1]));
    const tray = new CandidateList(hand, this.objects ? engine.pieces : []);
    const dragging = new Dragging(hand, board, tray, (piece, matched) => this.drop(piece, matched));
    const praise = new Praise(hand, this.services, bar, () => dragging.isHolding);
    return { theme, bar, board, props, tray, dragging, praise };
  }

  /** What follows from a drop, the end of the game for one, waits until the drop itself is shown. */
  private drop(piece: TrayPiece, matched: MatchedData): void {
    runInAction(() => {
      const drop = this.engine.drop(piece, matched);
      this.objects?.board.showDrop(drop);
      this.objects?.praise.showDrop(drop);
    });
  }

  private showGameOver(): void {
    this.objects?.board.startGameOverAnimation(() => {
      this.services.vibration.onEnd();
      this.screen.onGameOver();
    });
  }
}
