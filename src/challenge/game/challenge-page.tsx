/*
 * Shows one day's challenge as a React page around the canvas game. An OpenedChallenge holds the
 * store, the game and the services that the view reads. While the lesson waits for its first item,
 * a bubble lies over the game, and the middle offer is left out for as long as the lesson runs.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { MiddleOfferView } from "../../classic/rewards/middle-offer-view";
import { GameView } from "../../kit/game-view";
import { type LoadWidget, useDebugWidget } from "../../kit/use-debug-widget";
import { DailyLessonBubble } from "./daily-lesson-bubble";
import { OpenedChallenge } from "./opened-challenge";

export type ChallengeDebugProps = Pick<OpenedChallenge, "store" | "game">;

interface ChallengePageProps {
  date: string;
  loadDebug: LoadWidget<ChallengeDebugProps>;
}

/** The challenge of one day. */
export const ChallengePage = observer(({ date, loadDebug }: ChallengePageProps) => {
  const page = useRef<HTMLDivElement>(null);
  // The initialiser runs for the first render only, so a later change of date would not open
  // another day. The page element is passed as a function because the ref is still null here.
  const [opened] = useState(() => new OpenedChallenge(date, () => page.current));
  useEffect(() => opened.play(), [opened]);
  const DebugWidget = useDebugWidget(loadDebug);
  const { store, game, lifecycle, services } = opened;
  return (
    <GameView
      game={opened.reported}
      background={services.themes.gameTheme.gameBgColor}
      lifecycle={lifecycle}
      bannerHeight={services.ads.bannerHeight}
      pageRef={page}
    >
      {!store.isLesson && (
        <MiddleOfferView
          offer={opened.offer}
          theme={services.themes.gameTheme}
          places={game.places}
          page={opened.page}
        />
      )}
      {store.isLesson && store.collected === 0 && <DailyLessonBubble places={game.places} />}
      {DebugWidget && <DebugWidget store={store} game={game} />}
    </GameView>
  );
});
