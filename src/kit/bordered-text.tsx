import type { CSSProperties, ReactNode } from "react";
import "./bordered-text.css";

interface BorderedTextProps {
  /** Half of it is visible around the letters. */
  strokeWidth?: number;
  className?: string;
  children: ReactNode;
}

/** Golden letters with a dark outline, for titles and scores. */
export function BorderedText({ strokeWidth = 1.5, className = "", children }: BorderedTextProps) {
  return (
    <span
      className={`bordered-text ${className}`}
      style={{ "--stroke-width": `${strokeWidth}px` } as CSSProperties}
    >
      <span className="bordered-text-outline" aria-hidden="true">
        {children}
      </span>
      <span className="bordered-text-face">{children}</span>
    </span>
  );
}
