import { clamp } from "../base/numbers";

/** Where the page jumps to, one after the other, at the weakest shake. */
const offsets = [
  [-2, 0],
  [-1, -2],
  [0, 0],
  [-4, 2],
  [0, 0],
  [-1, 2],
  [0, 0],
  [3, 3],
  [0, 0],
] as const;

/** Three lines at once shake the page, and more lines shake it harder. */
export function shakePage(page: HTMLElement | null, lines: number): void {
  if (!page || lines < 3 || matchMedia("(prefers-reduced-motion: reduce)").matches) return;
  const strength = clamp(lines - 2, 1, 4);
  const jumps = offsets.map(([x, y]) => ({
    translate: `${x * strength}px ${y * strength}px`,
    easing: "step-end",
  }));
  page.animate(jumps, 200);
}
