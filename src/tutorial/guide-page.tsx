import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { gameServices } from "../classic/game-services";
import { GameView } from "../kit/game-view";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { usePopGuard } from "../navigation/navigator-view";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { DragReports } from "./drag-reports";
import { GuideStore } from "./guide-store";
import { JigsawLesson } from "./jigsaw-lesson";
import { lessonFurniture } from "./lesson-furniture";
import { ClassicLessonPanel } from "./lesson-panel";
import { grantTestersProps } from "./newbie-reward";

/** What a new player sees first: the game's rules, learnt by playing. */
export const GuidePage = observer(() => {
  const [opened] = useState(openGuide);
  const { guide, game, lifecycle, services } = opened;
  usePopGuard(() => false);
  useEffect(() => {
    services.analytics.logBeginTutorial();
    void supplyTurns(opened);
    return () => {
      lifecycle.destroy();
      game.dispose();
      guide.dispose();
    };
  }, [opened, services, lifecycle, game, guide]);
  const [isFirst, setFirst] = useState(true);
  if (isFirst) {
    const complete = () => {
      services.analytics.logEvent("tutorial_complete_1");
      setFirst(false);
    };
    return <JigsawLesson lifecycle={lifecycle} onComplete={complete} onSkip={() => guide.skip()} />;
  }
  return (
    <GameView game={opened.reported} ground={services.themes.gameTheme.gameBgColor} lifecycle={lifecycle}>
      {game.places && <ClassicLessonPanel guide={guide} board={game.places.board} />}
    </GameView>
  );
});

function openGuide() {
  const services = gameServices();
  const complete = () => {
    void grantTestersProps(services);
    Injector.provide(RouteUtils).pop();
  };
  const guide = new GuideStore(services, complete);
  const nothing = () => {};
  const game = new PuzzleGame(
    guide.engine,
    guide,
    { onClickGameBtn: nothing, onHolderLocked: nothing, onMultiLineWipe: nothing, onGameOver: nothing },
    lessonFurniture(guide, services),
    services,
  );
  const lifecycle = Injector.provideParams(LifecycleStore, routePaths.guide.base);
  return { services, guide, game, lifecycle, reported: new DragReports(game, guide, services.analytics) };
}

/** The last lesson needs one, and the first game another. */
async function supplyTurns({ services: { props } }: ReturnType<typeof openGuide>): Promise<void> {
  await props.ready;
  if (props.rotate < 2) await props.rewarded("guide", { rotate: 2 });
}
