import { CanvoSprite } from "../../canvas/canvo-sprite";
import { centreOf, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import { ItemCounter } from "../../puzzle/canvas/praise/item-counter";
import type { ActivityGame } from "./activity-game";
import { itemPicture } from "./item-pictures";
import type { LevelGoal } from "./level-goal";
import { levelText } from "./level-text";

interface Slot {
  readonly item: number;
  readonly counter: ItemCounter;
  readonly picture: CanvoSprite;
}

const maxSlotWidth = 56;

/** The items to collect in a level, each above the number that is missing. */
export class CollectionGoal implements LevelGoal {
  readonly rect: Rect;
  private readonly slots: readonly Slot[];
  private readonly done: CanvoSprite;
  private readonly text = levelText(16);

  constructor(stage: Stage, { left, top, width, height }: Rect, game: ActivityGame) {
    const items = (game.level.collections ?? []).map(({ id }) => id);
    const share = Math.min(maxSlotWidth, width / items.length);
    const start = left + (width - share * items.length) / 2;
    const side = Math.min(0.58 * height, share - 8);
    this.slots = items.map((item, index) => {
      const place = rectAround({ x: start + (index + 0.5) * share, y: top + 0.34 * height }, side);
      return {
        item,
        counter: new ItemCounter(stage, place, () => game.remaining.get(item) ?? 0),
        picture: new CanvoSprite(stage, itemPicture(item)),
      };
    });
    this.rect = { left: start, top, width: share * items.length, height };
    this.done = new CanvoSprite(stage, "assets/images/task/done.webp");
  }

  counterOf(item: number): ItemCounter | undefined {
    return this.slots.find((slot) => slot.item === item)?.counter;
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { top, height } = this.rect;
    // In short windows, there is less room below the items.
    const markSize = Math.min(20, 0.36 * height);
    for (const { counter, picture } of this.slots) {
      const { beat, place } = counter;
      const missing = counter.follow();
      const { x, y } = centreOf(place);
      const under = { x, y: top + 0.82 * height };
      picture.render(canvas, rectAround({ x, y }, (1 + 0.2 * beat) * place.width));
      if (missing === 0) this.done.render(canvas, rectAround(under, markSize));
      else this.text.render(canvas, `x${missing}`, under);
    }
  }
}
