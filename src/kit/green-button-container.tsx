import type { ReactNode } from "react";
import "./gradient-box.css";
import "./green-button-container.css";
import "./outlined-letters.css";

interface GreenButtonContainerProps {
  /** Only the look: whether a tap does anything is up to the button around it. */
  enabled?: boolean;
  className?: string;
  children: ReactNode;
}

/** The face of the button that leads on: green, or grey while it doesn't. */
export function GreenButtonContainer({
  enabled = true,
  className = "",
  children,
}: GreenButtonContainerProps) {
  return (
    <span
      className={`gradient-box outlined-letters green-button ${className}`}
      data-disabled={!enabled || undefined}
    >
      {children}
    </span>
  );
}
