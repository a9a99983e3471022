import { systemClock } from "../base/clock";
import { clamp } from "../base/numbers";
import "./shake-page.css";

/** In milliseconds, as in the stylesheet. */
export const shakeLength = 200;

/**
 * Three lines at once shake the page, and more lines shake it harder. It uses a style, because elements that
 * `animate()` moves can miss taps in Chromium.
 */
export function shakePage(page: HTMLElement | null, lines: number): void {
  if (!page || lines < 3) return;
  page.style.setProperty("--shake", `${clamp(lines - 2, 1, 4)}px`);
  page.classList.add("shaking");
  systemClock.after(shakeLength, () => page.classList.remove("shaking"));
}
