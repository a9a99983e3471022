import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ImageContainer } from "../kit/image-container";
import { RankingStore } from "../player/ranking-store";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "./home-title.css";

/** The game's name in the skin's blocks, and the score to beat. It takes the room that the modes leave. */
export const HomeTitle = observer(() => {
  const { blockStyleTypes } = Injector.provide(ThemeStore).gameTheme;
  const best = Injector.provide(RankingStore).endlessHistory.highest.score;
  return (
    <div className="home-title">
      <h1 aria-label="Nuvetta">
        {[..."Nuvetta"].map((letter, index) => (
          <ImageContainer
            key={index}
            item={blockStyleTypes[index % blockStyleTypes.length] ?? blockStyleTypes[0]}
          >
            {letter}
          </ImageContainer>
        ))}
      </h1>
      {best > 0 && (
        <p className="home-best">
          {S.game_over_best} <strong>{best}</strong>
        </p>
      )}
    </div>
  );
});
