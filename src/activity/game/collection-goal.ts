import { CanvoSprite } from "../../canvas/canvo-sprite";
import { GameAnimation } from "../../canvas/game-animation";
import { centreOf, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import type { ActivityGame } from "./activity-game";
import { itemPicture } from "./item-pictures";
import type { LevelGoal } from "./level-goal";
import { levelText } from "./level-text";

interface Slot {
  readonly item: number;
  readonly place: Rect;
  readonly picture: CanvoSprite;
}

const widest = 56;

/** The items that a level collects, each over the number that is missing. */
export class CollectionGoal implements LevelGoal {
  readonly rect: Rect;
  private readonly slots: readonly Slot[];
  private readonly done: CanvoSprite;
  private readonly arriving: GameAnimation;
  private readonly text = levelText(16);
  /** What the player sees: items that are still on their way count as missing. */
  private missing: ReadonlyMap<number, number>;
  private flights = 0;

  constructor(
    stage: Stage,
    { left, top, width, height }: Rect,
    private readonly game: ActivityGame,
  ) {
    const items = (game.level.collections ?? []).map(({ id }) => id);
    const share = Math.min(widest, width / items.length);
    const start = left + (width - share * items.length) / 2;
    const side = Math.min(0.58 * height, share - 8);
    this.slots = items.map((item, index) => ({
      item,
      place: rectAround({ x: start + (index + 0.5) * share, y: top + 0.34 * height }, side),
      picture: new CanvoSprite(stage, itemPicture(item)),
    }));
    this.rect = { left: start, top, width: share * items.length, height };
    this.done = new CanvoSprite(stage, "assets/images/task/done.webp");
    this.arriving = new GameAnimation(stage, 0.25);
    this.missing = game.remaining;
  }

  placeOf(item: number): Rect | undefined {
    return this.slots.find((slot) => slot.item === item)?.place;
  }

  takeOff(): void {
    this.flights += 1;
  }

  land(): void {
    this.flights -= 1;
    this.missing = this.game.remaining;
    this.arriving.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { remaining } = this.game;
    if (this.flights === 0) this.missing = remaining;
    const beat = 1 + 0.2 * Math.sin(Math.PI * this.arriving.value);
    const { top, height } = this.rect;
    // In low windows it has less room below the items.
    const markSize = Math.min(20, 0.36 * height);
    for (const { item, place, picture } of this.slots) {
      const count = this.missing.get(item) ?? 0;
      const { x, y } = centreOf(place);
      const under = { x, y: top + 0.82 * height };
      picture.render(canvas, rectAround({ x, y }, beat * place.width));
      if (count === 0) this.done.render(canvas, rectAround(under, markSize));
      else this.text.render(canvas, `x${count}`, under);
    }
  }
}
