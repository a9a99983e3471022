import { computed } from "mobx";
import type { GameButton } from "../../canvas/game-button";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import { centreOf, type Point, type Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { CasualGame } from "../../jigsaw/canvas/casual-game";
import { LevelBar } from "./level-bar";
import { levelText } from "./level-text";
import type { LevelEvents } from "./played-level";

const label = levelText(18);

/** A jigsaw below the activity's bar, which shows the level's number. */
export class JigsawWithBar implements CanvasGame {
  readonly layers: readonly Layer[];
  private readonly stage: Stage;
  private readonly bar = computed(() => this.makeBar());

  constructor(
    private readonly jigsaw: CasualGame,
    { pictures }: { readonly pictures: Pictures },
    number: number,
    private readonly events: Pick<LevelEvents, "onTapBar">,
  ) {
    this.stage = new Stage(pictures);
    const render = (canvas: CanvasRenderingContext2D) => {
      const bar = this.bar.get();
      bar?.render(canvas);
      if (bar) label.render(canvas, `LEVEL ${number}`, centreOf(bar.inner));
    };
    this.layers = [{ stage: this.stage, render }, ...jigsaw.layers];
  }

  get isShown(): boolean {
    return this.jigsaw.isShown;
  }

  get buttons(): readonly GameButton[] {
    return this.bar.get()?.buttons ?? [];
  }

  resize(size: Size, insets: ScreenInsets): void {
    this.jigsaw.resize(size, insets);
  }

  onPanStart(point: Point): void {
    this.jigsaw.onPanStart(point);
  }

  onPanUpdate(point: Point): void {
    this.jigsaw.onPanUpdate(point);
  }

  onPanEnd(): void {
    this.jigsaw.onPanEnd();
  }

  onPanCancel(): void {
    this.jigsaw.onPanCancel();
  }

  tapButton(button: GameButton): unknown {
    return this.jigsaw.tapButton(button);
  }

  interruptDragging(): void {
    this.jigsaw.interruptDragging();
  }

  private makeBar(): LevelBar | undefined {
    const { jigsaw, stage, events } = this;
    return jigsaw.objects && new LevelBar(stage, jigsaw.objects.scene.layout.barRect, events);
  }
}
