import type { Clock } from "../base/clock";

/** In milliseconds: dialogs are lifted by then, as their style says. */
const lift = 150;
/** In milliseconds: a keyboard has left by then. */
const farewell = 500;

const isWriting = () => document.activeElement?.matches("input, textarea") === true;

/**
 * Keyboards lie over the page or make its window lower; neither turns the phone. While somebody writes, the app keeps its
 * size, and its dialogs stand where they can still be seen.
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
  const letGo = () => {
    app.removeAttribute("style");
    delete app.dataset.writing;
  };
  const letGoLater = () => clock.after(farewell, () => isWriting() || letGo());
  const follow = () => {
    if (!app.dataset.writing) return;
    // Now the phone itself was turned.
    if (window.innerWidth !== width) return letGo();
    const { top, bottom } = app.getBoundingClientRect();
    const cover = (side: string, height: number) =>
      app.style.setProperty(`--covered-${side}`, `${Math.max(0, height)}px`);
    cover("top", view.offsetTop - top);
    cover("bottom", bottom - view.offsetTop - view.height);
  };

  app.addEventListener("focusin", () => (isWriting() ? keepSize() : letGoLater()));
  app.addEventListener("focusout", letGoLater);
  view.addEventListener("scroll", follow);
  view.addEventListener("resize", () => {
    follow();
    clock.after(lift, () => isWriting() && document.activeElement?.scrollIntoView({ block: "nearest" }));
  });
}
