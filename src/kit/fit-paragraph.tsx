import { type ReactNode, useLayoutEffect, useRef } from "react";

/** In pixels: a text that is still too long at this size overflows. */
const smallest = 11;

/** Several lines of text that shrink until they fit into the height that their style gives them. */
export function FitParagraph({ children }: { children: ReactNode }) {
  const element = useRef<HTMLParagraphElement>(null);

  useLayoutEffect(() => {
    const text = element.current;
    if (!text) return;
    const shrink = () => {
      text.style.fontSize = "";
      let size = Number.parseFloat(getComputedStyle(text).fontSize);
      while (text.scrollHeight > text.clientHeight && size > smallest) {
        size -= 1;
        text.style.fontSize = `${size}px`;
      }
    };
    shrink();
    document.fonts.addEventListener("loadingdone", shrink);
    return () => document.fonts.removeEventListener("loadingdone", shrink);
  }, [children]);

  return <p ref={element}>{children}</p>;
}
