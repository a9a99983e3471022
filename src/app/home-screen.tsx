import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { BlockRoundedButtonContainer } from "../kit/block-rounded-button-container";
import { BorderedText } from "../kit/bordered-text";
import { ImageContainer } from "../kit/image-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { RouteUtils } from "../navigation/route-utils";
import { RankingStore } from "../player/ranking-store";
import type { GameTheme } from "../skins/game-theme";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "./home-screen.css";

/** The game's name in blocks, the player's best, and the way into the game. */
export const HomeScreen = observer(() => {
  const routeUtils = Injector.provide(RouteUtils);
  const { gameTheme } = Injector.provide(ThemeStore);
  const { user } = Injector.provide(RankingStore);
  return (
    <ImageContainer item={gameTheme.gameBgColor} className="home">
      <h1 className="home-title" aria-label="Nuvetta">
        {[..."Nuvetta"].map((letter, index) => (
          <Block key={index} theme={gameTheme} style={index} letter={letter} />
        ))}
      </h1>
      <div className="home-best">
        {pieces.map((rows, index) => (
          <div key={index} className="home-piece">
            {[...rows.join("")].map((cell, at) =>
              cell === "#" ? <Block key={at} theme={gameTheme} style={index + 1} /> : <i key={at} />,
            )}
          </div>
        ))}
        <ThemeDialogContainer className="home-plate">
          <BorderedText className="home-best-label">{S.game_over_best}</BorderedText>
          <BorderedText className="home-best-score">{user?.endlessHistory.highest.score}</BorderedText>
        </ThemeDialogContainer>
      </div>
      <TapEffectBtn onTap={() => void routeUtils.push("/endless")}>
        <BlockRoundedButtonContainer text={S.game_classic} className="home-classic" />
      </TapEffectBtn>
    </ImageContainer>
  );
});

/** They float around the best score. Each is three cells wide. */
const pieces = [
  ["##.", ".##"],
  ["###", ".#."],
  ["#..", "###"],
  ["##.", "##."],
];

interface BlockProps {
  theme: GameTheme;
  /** Counts through the skin's blocks. */
  style: number;
  letter?: string;
}

function Block({ theme: { blockStyleTypes }, style, letter }: BlockProps) {
  const item = blockStyleTypes[style % blockStyleTypes.length] ?? blockStyleTypes[0];
  return (
    <ImageContainer item={item} className="home-block">
      {letter}
    </ImageContainer>
  );
}
