import { observable, observableRef, reaction, runInAction } from "mobx";
import { type Clock, pause } from "../../base/clock";
import { later, turn } from "../../base/frames";
import { Carrier } from "../../canvas/carrier";
import type { GameButton } from "../../canvas/game-button";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import type { GameObj } from "../../canvas/game-obj";
import type { Point, Rect, Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import { loadFonts } from "../../canvas/load-fonts";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import type { CanvasView } from "../../kit/canvas-preview";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CasualGameEngine } from "../engine/casual-game-engine";
import type { LevelInPlay } from "../engine/level-in-play";
import { BlockJigsawCandidateList } from "./candidate-list";
import { CasualBoard } from "./casual-board";
import type { CasualCandidate } from "./casual-candidate";
import { CasualDragging } from "./casual-dragging";
import { measureCasualLayout } from "./casual-layout";
import { type CasualProperties, CasualPropertyList } from "./casual-property-list";
import type { LevelPicture, Scene } from "./scene";
import { TrayHand } from "./tray-hand";

interface CasualCanvasServices {
  readonly pictures: Pictures;
  /** Loads the picture of a level, or returns `undefined` if it isn't available. */
  readonly loadPicture: (key: string) => Promise<LevelPicture | undefined>;
  readonly sounds: SoundUtil;
  readonly vibration: VibrateUtil;
  readonly clock: Clock;
}

/** What the canvas reports to the page. */
export interface CasualGameEvents {
  /** The level is won: time for confetti. */
  onCelebrate?(): void;
  /** The player has seen the end of the level. */
  onGameOver?(): void;
}

interface Surface {
  readonly size: Size;
  readonly insets: ScreenInsets;
}

/** Everything on the canvas. It is rebuilt for another level or size. */
interface CasualObjects {
  readonly scene: Scene;
  /** Parts that never move get smaller canvases than the page, which would take 12 MB on a phone. */
  readonly areas: { readonly controls: Rect; readonly board: Rect };
  readonly board: CasualBoard;
  readonly tray: BlockJigsawCandidateList;
  readonly dragging: CasualDragging;
  readonly hand: GameObj;
  readonly props: CasualPropertyList | undefined;
  /** The board at rest, for pictures of it elsewhere. */
  readonly preview: CanvasView;
}

/** In milliseconds: from the confetti to the end of the level. */
const finishDelay = 1297;

/** In pixels: how far the board's frame glows. */
const glow = 12;

const noRect: Rect = { left: 0, top: 0, width: 0, height: 0 };

const tiles = "assets/images/game";
const firstPictures = [
  ...[1, 2, 3, 4, 5, 6].map((style) => `${tiles}/theme_block_colorful_${style}.webp`),
  `${tiles}/theme_block_focus_colorful.webp`,
  `${tiles}/theme_block_match_wood.webp`,
];

/** The canvas of a jigsaw level: draws the engine's state, and passes it the player's moves. */
export class CasualGame implements CanvasGame {
  /** Parts that are redrawn together: most frames move a piece or the tray, and leave the board alone. */
  readonly layers: readonly [controls: Layer, board: Layer, tray: Layer, held: Layer];
  /** Shows the piece that the player holds. */
  private readonly carrier: Carrier;
  /** `undefined` until the pictures of the first level are loaded. */
  @observableRef accessor objects: CasualObjects | undefined;
  /** What the canvas shows now. The views over it follow this. */
  @observableRef accessor seen: CasualObjects | undefined;
  /** Whether the finished level and the views over it are making way for the next one. */
  @observable accessor isLeaving = false;
  private shownOn: Surface | undefined;
  private readonly reactions: readonly (() => void)[];

  constructor(
    private readonly engine: CasualGameEngine,
    private readonly events: CasualGameEvents,
    private readonly services: CasualCanvasServices,
    /** The row of buttons under the board. If missing, the level has no such row. */
    private readonly properties?: CasualProperties,
  ) {
    const layer = (render: Layer["render"], areaNow = (): Rect | undefined => undefined): Layer => ({
      stage: new Stage(services.pictures),
      get area() {
        return areaNow();
      },
      render,
    });
    this.carrier = new Carrier(services.pictures);
    this.layers = [
      layer(
        (canvas) => {
          this.objects?.tray.renderBackground(canvas);
          this.objects?.props?.render(canvas);
        },
        () => this.objects?.areas.controls ?? noRect,
      ),
      layer(
        (canvas) => {
          if (!this.objects) return;
          const { board, tray } = this.objects;
          canvas.save();
          canvas.globalAlpha = board.opacity;
          board.render(canvas);
          tray.renderResting(canvas);
          canvas.restore();
        },
        () => this.objects?.areas.board ?? noRect,
      ),
      layer((canvas) => {
        this.objects?.tray.render(canvas);
        this.objects?.hand.render(canvas);
      }),
      this.carrier,
    ];
    this.reactions = [
      reaction(
        () => engine.level,
        () => this.show(),
      ),
      reaction(
        () => this.objects?.scene.level.pieces.map(({ place }) => place),
        () => this.objects?.tray.follow(),
      ),
      reaction(
        () => this.isShown && engine.isOver,
        (isOver) => isOver && this.showWin(),
      ),
    ];
  }

  /** Stops following the engine. */
  dispose(): void {
    for (const stop of this.reactions) stop();
    for (const { stage } of this.layers) stage.close();
    this.shownOn = undefined;
    this.objects?.tray.dispose();
  }

  /** The board with its frame. */
  get boardRect(): Rect {
    return this.objects?.board.boardRect ?? noRect;
  }

  get buttons(): readonly GameButton[] {
    return this.seen?.props?.buttons ?? [];
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.shownOn = { size, insets };
    // The level may still be loading.
    void this.services.pictures.preCacheList(firstPictures);
    void this.show();
  }

  onPanStart(point: Point): void {
    if (this.isShown) this.objects?.dragging.onPanStart(point);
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

  tapButton(button: GameButton): unknown {
    return this.isShown && this.objects?.dragging.allowsTaps() && button.onTap();
  }

  /** Something takes over: a held piece is dropped where it is, or goes back to the tray. */
  interruptDragging(): void {
    this.objects?.dragging.interruptDragging();
  }

  /** Hides the board, as the finished picture is shown elsewhere. */
  clearBoard(): void {
    if (!this.objects) return;
    this.objects.board.opacity = 0;
    this.layers[1].stage.invalidate();
  }

  /** False while the engine is already at a level whose pictures are still loading. */
  get isShown(): boolean {
    return this.objects !== undefined && this.objects.scene.level === this.engine.level;
  }

  /** The old level stays until the pictures of the new one are loaded. */
  private async show(): Promise<void> {
    const { shownOn, engine, services, objects } = this;
    const { level } = engine;
    if (!shownOn || !level) return;
    if (objects && !this.isShown) await turn();
    const [picture] = await Promise.all([
      objects?.scene.level === level
        ? objects.scene.picture
        : level.pictureKey && services.loadPicture(level.pictureKey),
      services.pictures.preCacheList(firstPictures),
      // This makes browsers search the page's styles for the font.
      !objects && loadFonts("12px FontIcons"),
    ]);
    if (objects && !this.isShown) await this.leave(objects);
    // The size or the level may have changed meanwhile. That calls this method again.
    if (shownOn !== this.shownOn || level !== engine.level) return;
    this.interruptDragging();
    const isNew = !this.isShown;
    const tray = this.objects?.tray;
    if (tray) later(() => tray.dispose());
    runInAction(() => {
      this.objects = this.build(level, shownOn, picture || undefined);
    });
    if (isNew) {
      this.objects?.board.startEntryAnim();
      this.objects?.tray.startEntryAnim();
      if (this.seen) await turn();
    }
    runInAction(() => {
      this.seen = this.objects;
      this.isLeaving = false;
    });
  }

  private leave({ board }: CasualObjects): Promise<void> {
    runInAction(() => {
      this.isLeaving = true;
    });
    return board.startExitAnim();
  }

  private build(
    level: LevelInPlay,
    { size, insets }: Surface,
    picture: LevelPicture | undefined,
  ): CasualObjects {
    const { engine, properties, services } = this;
    const layout = measureCasualLayout(level.board.rows, size, {
      insets,
      hasPropRow: properties !== undefined,
    });
    const sceneOn = ({ stage }: Layer): Scene => ({
      level,
      engine,
      layout,
      picture,
      stage,
      sounds: services.sounds,
    });
    const [controls, below, above] = this.layers;
    const scene = sceneOn(above);
    const board = new CasualBoard(sceneOn(below));
    const tray = new BlockJigsawCandidateList(scene, this.carrier);
    const dragging = new CasualDragging(scene, board, tray, services.clock, (candidate, place) =>
      this.drop(candidate, place),
    );
    const { top, height } = board.boardRect;
    // Browsers may stretch a canvas slightly if its edges aren't at whole pixels.
    const band = (start: number, end: number): Rect => ({
      left: 0,
      top: Math.floor(start),
      width: size.width,
      height: Math.ceil(end) - Math.floor(start),
    });
    return {
      scene,
      areas: {
        controls: band(top + height, size.height),
        board: band(top - glow, top + height + glow),
      },
      board,
      tray,
      dragging,
      hand: new TrayHand(scene, tray, () => dragging.isHolding),
      props:
        layout.propRow && properties && new CasualPropertyList(sceneOn(controls), layout.propRow, properties),
      preview: {
        rect: board.boardRect,
        render: (canvas) => {
          board.render(canvas);
          tray.renderAtRest(canvas);
        },
      },
    };
  }

  private drop(candidate: CasualCandidate, place: BoardPosition): void {
    this.engine.drop(candidate.piece, place);
    // A quick finger may have picked it up again.
    if (!this.objects?.dragging.holds(candidate)) candidate.onDropDown();
  }

  private async showWin(): Promise<void> {
    const { engine, events, layers, objects, services } = this;
    services.sounds.playOnSuccess();
    if (engine.pictureKey && engine.latest)
      objects?.tray.changeToLastDropStyle(layers[1].stage, engine.latest);
    layers[1].stage.later(() => events.onCelebrate?.());
    await pause(services.clock, finishDelay);
    services.vibration.onEnd();
    events.onGameOver?.();
  }
}
