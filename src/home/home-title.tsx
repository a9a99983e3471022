/*
 * Spells the name with one block per letter and labels the heading with the whole word for screen
 * readers.
 */
import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "../kit/outlined-letters.css";
import "./home-title.css";

/** The game's name in the skin's blocks. It fills the space that the modes leave. */
export const HomeTitle = observer(() => {
  // Looks repeat when there are fewer than seven: with five, the letters at index 5 and 6 use
  // looks 0 and 1 again.
  const { blockStyleTypes } = Injector.provide(ThemeStore).gameTheme;
  return (
    <div className="home-title">
      <h1 className="outlined-letters" aria-label="Nuvetta">
        {[..."Nuvetta"].map((letter, index) => (
          <ImageContainer
            key={index}
            item={blockStyleTypes[index % blockStyleTypes.length] ?? blockStyleTypes[0]}
          >
            {letter}
          </ImageContainer>
        ))}
      </h1>
    </div>
  );
});
