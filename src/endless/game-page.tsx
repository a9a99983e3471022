import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { MiddleOfferView } from "../classic/rewards/middle-offer-view";
import { GameView } from "../kit/game-view";
import { type LoadWidget, useDebugWidget } from "../kit/use-debug-widget";
import { BestScoreAnimation } from "./best-score-animation";
import { OpenedGame } from "./opened-game";

export type EndlessDebugProps = Pick<OpenedGame, "store" | "game">;

/** The endless game. */
export const GamePage = observer(({ loadDebug }: { loadDebug: LoadWidget<EndlessDebugProps> }) => {
  const page = useRef<HTMLDivElement>(null);
  const [opened] = useState(() => new OpenedGame(() => page.current));
  useEffect(() => opened.play(), [opened]);
  const DebugWidget = useDebugWidget(loadDebug);
  const { store, game, lifecycle, services } = opened;
  return (
    <GameView
      game={game}
      background={services.themes.gameTheme.gameBgColor}
      lifecycle={lifecycle}
      bannerHeight={services.ads.bannerHeight}
      pageRef={page}
    >
      <MiddleOfferView
        offer={opened.offer}
        theme={services.themes.gameTheme}
        places={game.places}
        page={opened.page}
      />
      <BestScoreAnimation
        bests={store.bests}
        places={game.places}
        shade={game.shade}
        onEnd={() => opened.askForRating()}
      />
      {DebugWidget && <DebugWidget store={store} game={game} />}
    </GameView>
  );
});
