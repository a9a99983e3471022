/*
 * Renders blocks in the current theme's styles, and again when an observed theme changes.
 */
import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ThemeStore } from "../skins/theme-store";
import { ImageContainer } from "./image-container";
import "./loading-blocks.css";

/** Loading animation: four blocks of the player's skin that hop in turn. */
export const LoadingBlocks = observer(() => {
  const { blockStyleTypes } = Injector.provide(ThemeStore).gameTheme;
  return (
    <span className="loading-blocks">
      {[0, 1, 2, 3].map((place) => {
        // With three styles, places 0 to 3 take styles 0, 1, 2 and 0. Without any, the index is
        // NaN and nothing is rendered.
        const item = blockStyleTypes[place % blockStyleTypes.length];
        return item && <ImageContainer key={place} item={item} className="loading-block" />;
      })}
    </span>
  );
});
