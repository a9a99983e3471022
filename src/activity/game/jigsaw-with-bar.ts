import { computed } from "mobx";
import type { GameButton } from "../../canvas/game-button";
import type { CanvasGame, ScreenInsets } from "../../canvas/game-canvas";
import { centreOf, type Point, rectAround, type Size } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import type { CasualGame } from "../../jigsaw/canvas/casual-game";
import { LevelBar } from "./level-bar";
import { levelText } from "./level-text";
import type { LevelEvents } from "./played-level";

/** Next to the screen's width, as in other levels. */
const barSize = { width: 0.96, height: 0.26 };

const margin = 6;

const label = levelText(18);

/** A jigsaw under the activity's bar, which tells the number of the level. */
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
    if (!jigsaw.objects) return undefined;
    const { barRect } = jigsaw.objects.scene.layout;
    // Large boards reach higher than small ones.
    const room = jigsaw.boardRect.top - margin - barRect.top;
    const height = Math.min(room, barSize.height * barRect.width);
    const middle = { x: centreOf(barRect).x, y: barRect.top + Math.min(room, barRect.height) / 2 };
    return new LevelBar(stage, rectAround(middle, barSize.width * barRect.width, height), events);
  }
}
