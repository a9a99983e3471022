import { pausingObserver } from "../navigation/pausing-observer";
import { ClassicBtn } from "./classic-btn";
import { HomeMenusBtn } from "./home-menus-btn";
import type { HomeParts } from "./home-parts";
import { HomePieces } from "./home-pieces";
import { HomeTitle } from "./home-title";
import "./home-panel.css";

/** The games tab, with a button for every mode. */
export const HomePanel = pausingObserver(({ parts }: { parts: HomeParts }) => (
  <div className="home-panel">
    <HomePieces />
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
    <div className="home-classic">
      <ClassicBtn isNext={parts.isDayDone?.() ?? false} />
    </div>
  </div>
));
