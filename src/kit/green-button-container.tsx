/*
 * Wraps its children in a span that gets its look from three shared style classes; taps are left
 * to the element around it.
 */
import type { ReactNode } from "react";
import "./gradient-box.css";
import "./green-button-container.css";
import "./outlined-letters.css";

interface GreenButtonContainerProps {
  className?: string;
  children: ReactNode;
}

/** The look of a dialog's main button. */
export const GreenButtonContainer = ({ className = "", children }: GreenButtonContainerProps) => (
  <span className={`gradient-box outlined-letters green-button ${className}`}>{children}</span>
);
