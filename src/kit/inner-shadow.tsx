import type { ReactNode } from "react";
import "./inner-shadow.css";

/** A dark, inset pill: the background of counters. */
export function InnerShadow({ className = "", children }: { className?: string; children: ReactNode }) {
  return <span className={`inner-shadow ${className}`}>{children}</span>;
}
