import { useEffect } from "react";
import { argbToCss, type Colour } from "../base/colour";

/** Gives the browser's own bar this colour, or with none the app's. */
export function useBrowserBar(colour: Colour | undefined): void {
  useEffect(() => {
    if (colour === undefined) return;
    const bar = document.createElement("meta");
    bar.name = "theme-color";
    bar.content = argbToCss(colour, 1);
    // Browsers take the first one that they find.
    document.head.prepend(bar);
    return () => bar.remove();
  }, [colour]);
}
