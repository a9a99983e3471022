import type { Cancel } from "../base/clock";

interface FittedText {
  readonly element: HTMLElement;
  readonly smallest: number;
  /** The width that the text was fitted to. */
  width: number;
}

let fitter: TextFitter | undefined;

/** Shrinks a line of text until it fits, now and whenever its available width changes. */
export function keepFitting(element: HTMLElement, smallest: number): Cancel {
  fitter ??= new TextFitter();
  return fitter.watch({ element, smallest, width: 0 });
}

/** Fits all texts of a dialog together: reading a width after each single change would force a layout every time. */
class TextFitter {
  private readonly texts = new Map<Element, FittedText>();
  /** Called first after the initial layout, and later, for example, when a picture beside a text reduces its width. */
  private readonly resizing = new ResizeObserver((entries) => {
    const texts = entries.flatMap(({ target }) => this.texts.get(target) ?? []);
    this.fit(texts.filter(({ element, width }) => element.clientWidth !== width));
  });

  constructor() {
    // The fonts may still be loading, and a fallback font is used until then.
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
    // Smaller text also changes the element's height, which must not trigger the observer again.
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

/** Alternates between changing a text and measuring it, so that many texts can take each step together. */
function* shrink({ element, smallest }: FittedText): Generator<void, void> {
  const { style } = element;
  style.fontSize = "";
  style.whiteSpace = "";
  yield;
  let share = shareOf(element);
  if (!(share < 1)) return;
  let size = Number.parseFloat(getComputedStyle(element).fontSize);
  // Text width doesn't scale exactly with the font size, so a second pass may be necessary.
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

/** The share of the text that fits. */
const shareOf = ({ clientWidth, scrollWidth }: HTMLElement): number => clientWidth / scrollWidth;
