/*
 * Shows the classic game's label with two block pictures and pushes the endless route when tapped.
 * The pictures are the first and the last of the theme's block styles, so a theme with a single
 * style shows the same one twice. `isNext` changes nothing but the pulsing.
 */
import { Injector } from "../base/injector";
import { BlockRoundedButtonContainer } from "../kit/block-rounded-button-container";
import { HeartBeat } from "../kit/heart-beat";
import { ImageContainer } from "../kit/image-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { pausingObserver } from "../navigation/pausing-observer";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "./classic-btn.css";

/** The button that opens the classic game. */
export const ClassicBtn = pausingObserver(({ isNext }: { isNext: boolean }) => {
  // Looked up at each render, not once when the module loads, so that a later render can show
  // another theme's blocks.
  const { blockStyleTypes } = Injector.provide(ThemeStore).gameTheme;
  return (
    <TapEffectBtn onTap={() => void Injector.provide(RouteUtils).push(routePaths.endless.path())}>
      <HeartBeat pulses={isNext}>
        <span className="classic">
          <BlockRoundedButtonContainer text={S.game_classic} />
          <ImageContainer item={blockStyleTypes[0]} className="classic-block" />
          <ImageContainer item={blockStyleTypes.at(-1) ?? blockStyleTypes[0]} className="classic-block" />
        </span>
      </HeartBeat>
    </TapEffectBtn>
  );
});
