import type { Cancel } from "../base/clock";

interface FittedText {
  readonly element: HTMLElement;
  readonly smallest: number;
  /** For which it was fitted. */
  width: number;
}

let fitter: TextFitter | undefined;

/** Makes a line of text smaller until it fits, now and whenever its room changes. */
export function keepFitting(element: HTMLElement, smallest: number): Cancel {
  fitter ??= new TextFitter();
  return fitter.watch({ element, smallest, width: 0 });
}

/** Fits all texts of a dialog together: whoever asks for a width after a change has the page laid out at once. */
class TextFitter {
  private readonly texts = new Map<Element, FittedText>();
  /** Calls first when the page has been laid out. Later, a picture beside a text may take its room. */
  private readonly resizing = new ResizeObserver((entries) => {
    const texts = entries.flatMap(({ target }) => this.texts.get(target) ?? []);
    this.fit(texts.filter(({ element, width }) => element.clientWidth !== width));
  });

  constructor() {
    // The letters may still be on their way, and others take their place meanwhile.
    document.fonts.addEventListener("loadingdone", () => {
      for (const text of this.texts.values()) {
        text.width = 0;
        this.resizing.unobserve(text.element);
        this.resizing.observe(text.element);
      }
    });
  }

  watch(text: FittedText): Cancel {
    this.texts.set(text.element, text);
    this.resizing.observe(text.element);
    return () => {
      this.texts.delete(text.element);
      this.resizing.unobserve(text.element);
    };
  }

  private fit(texts: readonly FittedText[]): void {
    const sizes = texts.map(({ element }) => element.style.fontSize);
    let unfinished = texts.map(shrink);
    while (unfinished.length > 0) unfinished = unfinished.filter((steps) => !steps.next().done);
    for (const text of texts) text.width = text.element.clientWidth;
    // Smaller letters make a text lower, which is no news.
    const changed = texts.filter(({ element }, index) => element.style.fontSize !== sizes[index]);
    if (changed.length === 0) return;
    for (const { element } of changed) this.resizing.unobserve(element);
    requestAnimationFrame(() => {
      for (const text of changed) {
        if (this.texts.get(text.element) === text) this.resizing.observe(text.element);
      }
    });
  }
}

/** Changes a text and looks at it by turns, so that others can take each step with it. */
function* shrink({ element, smallest }: FittedText): Generator<void, void> {
  const { style } = element;
  style.fontSize = "";
  style.whiteSpace = "";
  yield;
  let share = shareOf(element);
  if (!(share < 1)) return;
  let size = Number.parseFloat(getComputedStyle(element).fontSize);
  // Letters don't shrink evenly: a second time takes what the first one has left.
  for (let time = 0; time < 2 && share < 1; time++) {
    yield;
    size = Math.floor(size * share);
    style.fontSize = `${Math.max(size, smallest)}px`;
    yield;
    share = shareOf(element);
  }
  if (size >= smallest) return;
  yield;
  style.whiteSpace = "normal";
  yield;
  share = shareOf(element);
  yield;
  style.fontSize = `${Math.min(share, 1) * smallest}px`;
}

/** How much of it finds room. */
const shareOf = ({ clientWidth, scrollWidth }: HTMLElement): number => clientWidth / scrollWidth;
