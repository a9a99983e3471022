import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useRef } from "react";
import { Injector } from "../base/injector";
import { useIsTopPage } from "../navigation/navigator-view";
import { ThemeStore } from "../skins/theme-store";
import { colourBrowserBar } from "./colour-browser-bar";
import { FitText } from "./fit-text";
import "./block-app-bar.css";

interface BlockAppBarProps {
  title?: string;
  leading?: ReactNode;
  actions?: ReactNode;
}

/** The bar at the top of full-screen pages. The browser's own bar gets the same colour. */
export const BlockAppBar = observer(({ title, leading, actions }: BlockAppBarProps) => {
  const bar = useRef<HTMLElement>(null);
  const isTopPage = useIsTopPage();
  const { gameTheme } = Injector.provide(ThemeStore);
  useEffect(() => {
    if (!isTopPage || !bar.current) return;
    return colourBrowserBar(getComputedStyle(bar.current).backgroundColor);
  }, [isTopPage, gameTheme]);
  return (
    <header ref={bar} className="app-bar">
      <div>{leading}</div>
      <h1>
        <FitText smallest={12}>{title}</FitText>
      </h1>
      <div className="app-bar-actions">{actions}</div>
    </header>
  );
});
