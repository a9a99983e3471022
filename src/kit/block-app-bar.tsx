import type { ReactNode } from "react";
import { FitText } from "./fit-text";
import "./block-app-bar.css";

interface BlockAppBarProps {
  title?: string;
  leading?: ReactNode;
  actions?: ReactNode;
}

/** The bar on top of full-screen pages. */
export function BlockAppBar({ title, leading, actions }: BlockAppBarProps) {
  return (
    <header className="app-bar">
      <div>{leading}</div>
      <h1>
        <FitText smallest={12}>{title}</FitText>
      </h1>
      <div className="app-bar-actions">{actions}</div>
    </header>
  );
}
