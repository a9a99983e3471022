import { inflated, type Rect } from "../../../canvas/geometry";

/** Where the parts of the game bar are. */
interface BarLayout {
  readonly coin: Rect;
  readonly task: Rect;
  readonly menu: Rect;
  readonly score: Rect;
  readonly progress: Rect;
}

const buttonGap = 4;

/** On the right, the coins above a row of two small buttons; on the left, the score above the round's progress. */
export function measureBar(bar: Rect): BarLayout {
  const { left, top, width, height } = inflated(bar, -5.5);
  const right = left + width;
  const bottom = top + height;
  const side = (height - 10) / 2;
  const buttonWidth = side + 2;
  const columnWidth = 2 * buttonWidth + buttonGap;
  const column = { left: right - 3 - columnWidth, width: columnWidth };
  const panel = { left: left + 3, width: width - 16 - columnWidth };
  const score = { ...panel, top: top + 3, height: 0.7 * (height - 3) };
  const button = { left: column.left, top: bottom - 4 - side, width: buttonWidth, height: side };
  const under = score.top + score.height + 3;
  return {
    coin: { ...column, top: top + 3, height: side - 2 },
    task: button,
    menu: { ...button, left: button.left + buttonWidth + buttonGap },
    score,
    progress: { ...panel, top: under, height: bottom - under },
  };
}
