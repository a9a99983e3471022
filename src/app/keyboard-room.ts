import type { Clock } from "../base/clock";

// In milliseconds.
/** How long dialogs take to move above the keyboard, as in their style. */
const moveTime = 150;
/** How long a keyboard takes to close. */
const closeTime = 500;

const isWriting = () => document.activeElement?.matches("input, textarea") === true;

/**
 * Keyboards cover the page or shrink its window, which could look like a turned phone. While the player is typing, the app
 * keeps its size, and its dialogs move to where they are visible.
 */
export function makeRoomForKeyboard(app: HTMLElement, clock: Clock): void {
  const view = window.visualViewport;
  if (!view) return;
  let width = 0;

  const keepSize = () => {
    if (app.dataset.writing) return;
    width = window.innerWidth;
    const { offsetWidth, offsetHeight } = app;
    Object.assign(app.style, { width: `${offsetWidth}px`, height: `${offsetHeight}px` });
    app.dataset.writing = "true";
  };
  const reset = () => {
    app.removeAttribute("style");
    delete app.dataset.writing;
  };
  const resetLater = () => clock.after(closeTime, () => isWriting() || reset());
  const follow = () => {
    if (!app.dataset.writing) return;
    // A change in width means that the phone itself was turned.
    if (window.innerWidth !== width) return reset();
    const { top, bottom } = app.getBoundingClientRect();
    const cover = (side: string, height: number) =>
      app.style.setProperty(`--covered-${side}`, `${Math.max(0, height)}px`);
    cover("top", view.offsetTop - top);
    cover("bottom", bottom - view.offsetTop - view.height);
  };

  app.addEventListener("focusin", () => (isWriting() ? keepSize() : resetLater()));
  app.addEventListener("focusout", resetLater);
  view.addEventListener("scroll", follow);
  view.addEventListener("resize", () => {
    follow();
    clock.after(moveTime, () => isWriting() && document.activeElement?.scrollIntoView({ block: "nearest" }));
  });
}
