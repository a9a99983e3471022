import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "./surroundings.css";

/** What a window shows that isn't shaped like a phone held upright: the skin's ground goes on beside the game. */
export const Surroundings = observer(() => (
  <>
    <ImageContainer item={Injector.provide(ThemeStore).gameTheme.gameBgColor} className="side-ground" />
    <svg className="turn-sign" viewBox="0 0 48 48" aria-hidden="true">
      <rect x="14" y="4" width="20" height="40" rx="5" />
      <path d="M22 39h4" />
    </svg>
  </>
));
