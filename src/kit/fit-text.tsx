import { type ReactNode, useLayoutEffect, useRef } from "react";
import { keepFitting } from "./keep-fitting";
import "./fit-text.css";

interface FitTextProps {
  /** In pixels: below this size, a text takes a second line instead. Only a single long word shrinks further. */
  smallest?: number;
  className?: string;
  children: ReactNode;
}

/** One line of text that shrinks until it fits, as words are longer in other languages. */
export function FitText({ smallest = 10, className = "", children }: FitTextProps) {
  const element = useRef<HTMLSpanElement>(null);

  useLayoutEffect(
    () => (element.current ? keepFitting(element.current, smallest) : undefined),
    [children, smallest],
  );

  return (
    <span ref={element} className={`fit-text ${className}`}>
      {children}
    </span>
  );
}
