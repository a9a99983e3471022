import { distance, type Point } from "../canvas/geometry";

const ways: Readonly<Record<string, Point>> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
};

/** For groups of tabs or options: an arrow key chooses the next one in its direction. */
export function chooseByArrowKey(event: KeyboardEvent): void {
  const way = ways[event.key];
  const group = event.currentTarget;
  if (!way || !(group instanceof Element)) return;
  // Otherwise lists would scroll.
  event.preventDefault();
  const start = middleOf(event.target as Element);
  const [next] = [...group.querySelectorAll<HTMLElement>("[role=tab], [role=radio]")]
    .map((option) => ({ option, middle: middleOf(option) }))
    .filter(({ middle: { x, y } }) => {
      const along = (x - start.x) * way.x + (y - start.y) * way.y;
      const across = (x - start.x) * way.y + (y - start.y) * way.x;
      return along > Math.abs(across);
    })
    .sort((one, other) => distance(one.middle, start) - distance(other.middle, start));
  next?.option.focus();
  next?.option.click();
}

function middleOf(element: Element): Point {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
}
