import { type ReactNode, useLayoutEffect, useRef } from "react";
import "./fit-text.css";

interface FitTextProps {
  /** In pixels: a text that is still too long at this size takes a second line. Only a long word gets smaller. */
  smallest?: number;
  className?: string;
  children: ReactNode;
}

/** One line of text that gets smaller until it fits: words are longer in other languages. */
export function FitText({ smallest = 10, className = "", children }: FitTextProps) {
  const element = useRef<HTMLSpanElement>(null);

  useLayoutEffect(() => {
    const text = element.current;
    if (!text) return;
    let width = 0;
    let nextFrame = 0;
    const refit = () => {
      shrink(text, smallest);
      width = text.clientWidth;
    };
    // Called first when the page has been laid out: whoever asks earlier has that done for each text anew. Later, a
    // picture beside the text may take its room.
    const resizing = new ResizeObserver(() => {
      if (text.clientWidth === width) return;
      const { fontSize } = text.style;
      refit();
      if (text.style.fontSize === fontSize) return;
      // Smaller letters make it lower, which is no news.
      resizing.disconnect();
      nextFrame = requestAnimationFrame(() => resizing.observe(text));
    });
    resizing.observe(text);
    // The letters may still be on their way, and others take their place meanwhile.
    document.fonts.addEventListener("loadingdone", refit);
    return () => {
      resizing.disconnect();
      cancelAnimationFrame(nextFrame);
      document.fonts.removeEventListener("loadingdone", refit);
    };
  }, [children, smallest]);

  return (
    <span ref={element} className={`fit-text ${className}`}>
      {children}
    </span>
  );
}

function shrink(text: HTMLElement, smallest: number): void {
  text.style.fontSize = "";
  text.style.whiteSpace = "";
  if (!(shareOf(text) < 1)) return;
  let size = Number.parseFloat(getComputedStyle(text).fontSize);
  // Letters don't shrink evenly: a second time takes what the first one has left.
  for (let time = 0; time < 2 && shareOf(text) < 1; time++) {
    size *= shareOf(text);
    text.style.fontSize = `${Math.max(size, smallest)}px`;
  }
  if (size >= smallest) return;
  text.style.whiteSpace = "normal";
  text.style.fontSize = `${Math.min(shareOf(text), 1) * smallest}px`;
}

/** How much of it finds room. */
const shareOf = ({ clientWidth, scrollWidth }: HTMLElement): number => clientWidth / scrollWidth;
