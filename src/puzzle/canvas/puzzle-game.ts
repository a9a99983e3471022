import { action, observable, observableRef, reaction, runInAction } from "mobx";
import { turn } from "../../base/frames";
import type { Random } from "../../base/random";
import { Carrier } from "../../canvas/carrier";
import type { GameButton } from "../../canvas/game-button";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import { type Point, type Rect, rectAround, type Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Pictures } from "../../canvas/pictures";
import { Shade } from "../../canvas/shade";
import { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import { CoinFlight } from "../../kit/visual-feast/coin-flight";
import type { GameTheme } from "../../skins/game-theme";
import type { GameEngine } from "../engine/game-engine";
import { holderSlot } from "../engine/tray-piece";
import type { MatchedData } from "../rules/matched-data";
import { BlockLooks } from "./block-looks";
import { Board } from "./board/board";
import { measureLayout } from "./game-layout";
import type { GameParts, GamePlaces, PartsFactory } from "./game-parts";
import { firstMovePictures, initResource } from "./game-resources";
import type { GameEvents, GameScreen } from "./game-screen";
import { type LayerName, layerAreas } from "./layer-areas";
import type { Scene } from "./scene";
import type { Candidate } from "./tray/candidate";
import { CandidateList } from "./tray/candidate-list";
import { Dragging } from "./tray/dragging";

interface CanvasServices {
  /** The player's skin, or the one that a mode always uses. */
  readonly themes: { readonly gameTheme: GameTheme };
  readonly pictures: Pictures;
  readonly page?: Scene["page"];
  readonly tasks: Scene["tasks"];
  readonly sounds: SoundUtil;
  readonly vibration: VibrateUtil;
  readonly random: Random;
}

interface Surface {
  readonly size: Size;
  readonly insets: ScreenInsets;
}

/** Everything on the canvas. It is rebuilt for another size or skin. */
interface GameObjects<Parts> {
  readonly scene: Scene;
  readonly areas: Readonly<Record<LayerName, Rect>>;
  readonly board: Board;
  readonly tray: CandidateList;
  readonly dragging: Dragging;
  readonly parts: Parts;
}

const nowhere = rectAround({ x: 0, y: 0 }, 0);

/** The canvas of a classic game: draws the engine's state, and passes it the player's moves. */
export class PuzzleGame<Parts extends GameParts = GameParts> implements CanvasGame {
  /** Parts that are redrawn together. A frame in which only a held piece moves redraws none of them. */
  readonly layers: readonly Layer[];
  private readonly stages: Readonly<Record<LayerName, Stage>>;
  /** Darkens the game under the celebration of a moment. */
  readonly shade: Shade;
  /** Show the moving pieces: one for each slot of the tray. */
  private readonly carriers: readonly Carrier[];
  /** `undefined` until the pictures of the first frame are loaded. */
  @observableRef accessor objects: GameObjects<Parts> | undefined;
  @observable accessor isShown = false;
  private shownOn: Surface | undefined;
  private readonly flights = new Set<CoinFlight>();
  private readonly reactions: readonly (() => void)[];

  constructor(
    private readonly engine: GameEngine,
    private readonly screen: GameScreen,
    private readonly events: GameEvents,
    private readonly partsFactory: PartsFactory<Parts>,
    private readonly services: CanvasServices,
  ) {
    const { pictures } = services;
    this.stages = {
      bar: new Stage(pictures),
      board: new Stage(pictures),
      props: new Stage(pictures),
      tray: new Stage(pictures),
      above: new Stage(pictures),
    };
    this.shade = new Shade(pictures);
    this.carriers = Array.from({ length: holderSlot + 1 }, () => new Carrier(pictures));
    this.layers = [
      this.layer("bar", ({ parts }, canvas) => parts.bar?.render(canvas)),
      this.layer("props", ({ parts }, canvas) => parts.props?.render(canvas)),
      this.layer("board", ({ board }, canvas) => board.render(canvas)),
      this.layer("tray", ({ tray }, canvas) => tray.render(canvas)),
      this.shade,
      ...this.carriers,
      this.layer("above", ({ board, tray, parts }, canvas) => {
        board.renderWipes(canvas);
        tray.renderGuides(canvas);
        parts.praise.render(canvas);
        for (const flight of this.flights) flight.render(canvas);
        parts.overlay?.render(canvas);
      }),
    ];
    this.reactions = [
      reaction(
        () => services.themes.gameTheme,
        () => this.show(),
      ),
      // When a game ends or restarts, the player no longer holds a piece.
      reaction(
        () => [engine.isOver, engine.pieces],
        () => this.interruptDragging(),
      ),
      reaction(
        () => engine.pieces,
        () => this.objects?.tray.follow(),
      ),
      reaction(
        () => this.objects && engine.outcome,
        (outcome) => outcome === "lost" && this.showLoss(),
      ),
    ];
  }

  /** Stops following the engine and the skin. */
  dispose(): void {
    for (const stop of this.reactions) stop();
    for (const { stage } of this.layers) stage.close();
    this.shownOn = undefined;
  }

  /** `undefined` until there is a first frame. */
  get places(): GamePlaces | undefined {
    if (!this.objects) return undefined;
    const { board, scene, parts } = this.objects;
    return { board: board.boardRect, propRow: scene.layout.propRow, ...parts.bar?.places };
  }

  get buttons(): readonly GameButton[] {
    const { bar, props } = this.objects?.parts ?? {};
    return [...(bar?.buttons ?? []), ...(props?.buttons ?? [])];
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.shownOn = { size, insets };
    void this.show();
  }

  onPanStart(point: Point): void {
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

  onTap(point: Point): void {
    this.objects?.tray.tap(point);
  }

  tapButton(button: GameButton): unknown {
    return this.objects?.dragging.allowsTaps() && button.onTap();
  }

  /** Something takes over, such as a dialog: a held piece goes back to its slot. */
  interruptDragging(): void {
    this.objects?.dragging.interruptDragging();
  }

  /** Continues a lost game. Resolves when the player has seen the board's middle being cleared. */
  async revive(): Promise<void> {
    await new Promise<void>((resolve) => {
      if (!this.objects) return;
      const { board, parts } = this.objects;
      const items = board.startRebornBombAnimation(resolve);
      parts.praise.showRevive?.(items);
    });
  }

  /** Makes pictures fly to their counter. Resolves when all have arrived. */
  async fly(path: string, n: number, way: { readonly from: Point; readonly target: Rect }): Promise<void> {
    const { pictures, random } = this.services;
    const image = await pictures.preCache(path);
    if (!image) return;
    const flight = new CoinFlight(this.stages.above, { image, n, ...way }, random);
    this.flights.add(flight);
    await flight.landed;
    this.flights.delete(flight);
  }

  /** Celebrates a won game. Resolves when the board is cleared. */
  async celebrateWin(): Promise<void> {
    await new Promise<void>((resolve) => this.objects?.board.startGameSuccessAnim(resolve));
  }

  /** The old skin stays until the pictures of the new one are loaded. */
  private async show(): Promise<void> {
    const { shownOn } = this;
    const { pictures, themes } = this.services;
    const theme = themes.gameTheme;
    if (!shownOn) return;
    await initResource(pictures, theme, this.screen.itemPictures?.values());
    // The size or the skin may have changed meanwhile. That calls this method again.
    if (shownOn !== this.shownOn || theme !== themes.gameTheme) return;
    if (this.objects && this.objects.scene.theme !== theme) this.engine.restyle();
    this.interruptDragging();
    this.objects?.tray.dispose();
    if (!this.objects) this.showOneByOne();
    runInAction(() => {
      this.objects = this.build(theme, shownOn);
    });
    for (const path of firstMovePictures) {
      await turn();
      if (shownOn !== this.shownOn) return;
      void pictures.preCache(path);
    }
  }

  /** The first drawing of pictures is slow, so layers get separate frames. The page appears after the last. */
  private showOneByOne(): void {
    const { tray, board, bar } = this.stages;
    for (const stage of [tray, board, bar]) {
      stage.isHeld = true;
      stage.later(
        action(() => {
          stage.isHeld = false;
          stage.invalidate();
          this.isShown = stage === bar;
        }),
      );
    }
  }

  private build(theme: GameTheme, { size, insets }: Surface): GameObjects<Parts> {
    const { engine, screen, events, partsFactory } = this;
    const { page, tasks, sounds, vibration, random } = this.services;
    const layout = measureLayout(size, { insets, hasPropRow: partsFactory.hasPropRow });
    const sceneOn = (layer: LayerName): Scene => {
      const stage = this.stages[layer];
      const looks = new BlockLooks(stage, theme, screen.itemPictures);
      return { engine, screen, events, layout, theme, looks, stage, page, tasks, sounds, vibration, random };
    };
    const scene = sceneOn("board");
    const above = sceneOn("above");
    const board = new Board(scene, above);
    const tray = new CandidateList(sceneOn("tray"), this.carriers, this.objects ? engine.pieces : [], above);
    const dragging = new Dragging(scene, board, tray, (candidate, matched) => this.drop(candidate, matched));
    const parts = partsFactory.create({
      bar: sceneOn("bar"),
      props: sceneOn("props"),
      above,
      isAiming: () => dragging.isHolding,
    });
    return { scene, areas: layerAreas(size, layout), board, tray, dragging, parts };
  }

  /** Empty until there is something on it. */
  private layer(
    name: LayerName,
    render: (objects: GameObjects<Parts>, canvas: CanvasRenderingContext2D) => void,
  ): Layer {
    const areaNow = () => this.objects?.areas[name] ?? nowhere;
    return {
      stage: this.stages[name],
      get area() {
        return areaNow();
      },
      render: (canvas) => this.objects && render(this.objects, canvas),
    };
  }

  private drop(candidate: Candidate, matched: MatchedData): void {
    const drop = this.engine.drop(candidate.piece, matched);
    this.objects?.board.showDrop(drop);
    this.objects?.parts.praise.showDrop(drop);
    candidate.onFinish();
  }

  private showLoss(): void {
    this.stages.board.later(() => this.services.vibration.onEnd());
    this.objects?.board.startGameOverAnimation(() => this.events.onGameOver?.());
  }
}
