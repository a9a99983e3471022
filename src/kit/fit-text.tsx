import { type ReactNode, useLayoutEffect, useRef } from "react";
import "./fit-text.css";

interface FitTextProps {
  /** In pixels: a text that is still too long at this size takes a second line. */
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
    const shrink = () => {
      text.style.fontSize = "";
      text.style.whiteSpace = "";
      const share = text.clientWidth / text.scrollWidth;
      if (!(share < 1)) return;
      const size = Number.parseFloat(getComputedStyle(text).fontSize) * share;
      text.style.fontSize = `${Math.max(size, smallest)}px`;
      if (size < smallest) text.style.whiteSpace = "normal";
    };
    shrink();
    // The letters may still be on their way, and others take their place meanwhile.
    document.fonts.addEventListener("loadingdone", shrink);
    return () => document.fonts.removeEventListener("loadingdone", shrink);
  });

  return (
    <span ref={element} className={`fit-text ${className}`}>
      {children}
    </span>
  );
}
