import { Injector } from "../base/injector";
import { BlockRoundedButtonContainer } from "../kit/block-rounded-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { HomeMenusBtn } from "./home-menus-btn";
import type { HomeParts } from "./home-parts";
import { HomeTitle } from "./home-title";
import "./home-panel.css";

/** The tab of the games: every mode's way in. */
export const HomePanel = ({ parts }: { parts: HomeParts }) => (
  <div className="home-panel">
    <HomeMenusBtn avatar={parts.avatar} buttons={parts.buttons} />
    <HomeTitle />
    <div className="home-boxes">
      {parts.boxes.map((Box, index) => (
        <Box key={index} />
      ))}
    </div>
    <div className="home-cards">
      {parts.cards.map((Card, index) => (
        <Card key={index} />
      ))}
    </div>
    <TapEffectBtn
      className="home-classic"
      onTap={() => void Injector.provide(RouteUtils).push(routePaths.endless.path())}
    >
      <BlockRoundedButtonContainer text={S.game_classic} />
    </TapEffectBtn>
  </div>
);
