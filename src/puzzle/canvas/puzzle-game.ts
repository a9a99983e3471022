import { observableRef, reaction, runInAction } from "mobx";
import type { Random } from "../../base/random";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import type { Point, Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import type { GameTheme } from "../../skins/game-theme";
import type { GameEngine } from "../engine/game-engine";
import type { TrayPiece } from "../engine/tray-piece";
import type { MatchedData } from "../rules/matched-data";
import { BlockLooks } from "./block-looks";
import { Board } from "./board/board";
import type { Furniture, GameParts, GamePlaces } from "./furniture";
import { measureLayout } from "./game-layout";
import { initResource, soonNeeded } from "./game-resources";
import type { GameEvents, GameScreen } from "./game-screen";
import type { Scene } from "./scene";
import { CandidateList } from "./tray/candidate-list";
import { Dragging } from "./tray/dragging";

interface CanvasServices {
  /** Its skin is the player's, or the one that a mode always wears. */
  readonly themes: { readonly gameTheme: GameTheme };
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
interface GameObjects<Parts> {
  readonly scene: Scene;
  readonly board: Board;
  readonly tray: CandidateList;
  readonly dragging: Dragging;
  readonly parts: Parts;
}

/** The canvas of a classic game: shows what the engine says, and hands it the player's moves. */
export class PuzzleGame<Parts extends GameParts = GameParts> implements CanvasGame {
  /** What is drawn anew together. Under a dragged piece, most frames leave the board and its surroundings alone. */
  readonly layers: readonly [controls: Layer, board: Layer, hand: Layer];
  /** Nothing until the pictures of the first frame are there. */
  @observableRef accessor objects: GameObjects<Parts> | undefined;
  private shownOn: Surface | undefined;
  private readonly reactions: readonly (() => void)[];

  constructor(
    private readonly engine: GameEngine,
    private readonly screen: GameScreen,
    private readonly events: GameEvents,
    private readonly furniture: Furniture<Parts>,
    private readonly services: CanvasServices,
  ) {
    const layer = (render: Layer["render"], canWait = false): Layer => ({
      stage: new Stage(services.pictures),
      canWait,
      render,
    });
    this.layers = [
      layer((canvas) => {
        this.objects?.parts.props?.render(canvas);
        this.objects?.parts.bar?.render(canvas);
      }, true),
      layer((canvas) => this.objects?.board.render(canvas)),
      layer((canvas) => {
        this.objects?.tray.render(canvas);
        this.objects?.parts.praise.render(canvas);
        this.objects?.parts.overlay?.render(canvas);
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
        () => this.objects && engine.outcome,
        (outcome) => outcome === "lost" && this.showLoss(),
      ),
    ];
  }

  /** Releases what the canvas follows. */
  dispose(): void {
    for (const stop of this.reactions) stop();
  }

  /** Nothing until there is a first frame. */
  get places(): GamePlaces | undefined {
    if (!this.objects) return undefined;
    const { board, scene, parts } = this.objects;
    return { board: board.boardRect, propRow: scene.layout.propRow, ...parts.bar?.places };
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.shownOn = { size, insets };
    void this.show();
  }

  onPanStart(point: Point): void {
    if (this.engine.isOver || this.objects?.parts.overlay?.holdsPieces) return;
    this.objects?.dragging.onPanStart(point);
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
    if (!this.objects) return;
    const { parts, tray } = this.objects;
    parts.bar?.tap(point);
    parts.props?.tap(point);
    tray.tap(point);
    parts.overlay?.tap(point);
  }

  /** Something takes over, a dialog for one: a held piece goes back to its slot. */
  interruptDragging(): void {
    this.objects?.dragging.interruptDragging();
  }

  /** The lost game goes on. Resolves when the player has seen what made room. */
  async revive(): Promise<void> {
    await new Promise<void>((resolve) => this.objects?.board.startRebornBombAnimation(resolve));
  }

  /** A mode that can be won celebrates it. Resolves when the board has gone. */
  async celebrateWin(): Promise<void> {
    await new Promise<void>((resolve) => this.objects?.board.startGameSuccessAnim(resolve));
  }

  /** Until the pictures of a new skin are there, the old one stays. */
  private async show(): Promise<void> {
    const { shownOn } = this;
    const { pictures, themes } = this.services;
    const theme = themes.gameTheme;
    if (!shownOn) return;
    await initResource(pictures, theme, this.screen.itemPictures?.values());
    // Meanwhile there may be another size or skin, which comes by itself.
    if (shownOn !== this.shownOn || theme !== themes.gameTheme) return;
    if (this.objects && this.objects.scene.theme !== theme) this.engine.restyle();
    this.interruptDragging();
    runInAction(() => {
      this.objects = this.build(theme, shownOn);
    });
    void pictures.preCacheList(soonNeeded);
  }

  private build(theme: GameTheme, { size, insets }: Surface): GameObjects<Parts> {
    const { engine, screen, events, furniture } = this;
    const { sounds, vibration, random } = this.services;
    const layout = measureLayout(size, { insets, hasPropRow: furniture.hasPropRow });
    const sceneOn = ({ stage }: Layer): Scene => {
      const looks = new BlockLooks(stage, theme, screen.itemPictures);
      return { engine, screen, events, layout, theme, looks, stage, sounds, vibration, random };
    };
    const [controls, onBoard, hand] = this.layers;
    const scene = sceneOn(hand);
    const board = new Board(sceneOn(onBoard));
    const tray = new CandidateList(scene, this.objects ? engine.pieces : []);
    const dragging = new Dragging(scene, board, tray, (piece, matched) => this.drop(piece, matched));
    const parts = furniture.furnish({
      controls: sceneOn(controls),
      hand: scene,
      isAiming: () => dragging.isHolding,
    });
    return { scene, board, tray, dragging, parts };
  }

  /** What follows from a drop, the end of the game for one, waits until the drop itself is shown. */
  private drop(piece: TrayPiece, matched: MatchedData): void {
    runInAction(() => {
      const drop = this.engine.drop(piece, matched);
      this.objects?.board.showDrop(drop);
      this.objects?.parts.praise.showDrop(drop);
    });
  }

  private showLoss(): void {
    this.services.vibration.onEnd();
    this.objects?.board.startGameOverAnimation(() => this.events.onGameOver());
  }
}
