/*
 * Leads a new player from the jigsaw lesson to the classic lessons, each on its own canvas, with a
 * panel that explains the board in view. `openGuide` builds the stores and games once, and the
 * page then follows their observable state: when the jigsaw is done, the classic canvas is added,
 * and when that one has its layout, the jigsaw leaves with an animation. Unmounting the page
 * disposes both games and the guide.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { GameCanvas } from "../canvas/game-canvas";
import { gameServices } from "../classic/game-services";
import { casualServices } from "../jigsaw/casual-game-services";
import { GameButtons } from "../kit/game-buttons";
import { ImageContainer } from "../kit/image-container";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { preferenceKeys } from "../storage/preference-keys";
import { DragReports } from "./drag-reports";
import { GuideStore } from "./guide-store";
import { JigsawLesson } from "./jigsaw-lesson";
import { LessonPanel } from "./lesson-panel";
import { lessonParts } from "./lesson-parts";
import { grantBetaProps } from "./newbie-reward";
import "./guide-page.css";

/** The lessons, which are the first thing that a new player sees. */
export const GuidePage = observer(() => {
  // The function itself is passed, not its result, so that later renders keep the same stores
  // instead of building new ones.
  const [opened] = useState(openGuide);
  const { guide, game, jigsaw, lifecycle, services } = opened;
  // The dependencies all come from `opened`, which stays the same, so a new render neither logs
  // the beginning again nor disposes the running games.
  useEffect(() => {
    services.analytics.logBeginTutorial();
    void supplyRotateProps(opened);
    return () => {
      jigsaw.game.dispose();
      game.dispose();
      guide.dispose();
    };
  }, [opened, services, lifecycle, jigsaw, game, guide]);
  const [isJigsawGone, setJigsawGone] = useState(false);
  // The solved jigsaw stays until the next board can replace it.
  const classicBoard = jigsaw.isDone ? game.places?.board : undefined;
  // The jigsaw's place is used until the classic board has one. With neither, the panel is left
  // out.
  const board = classicBoard ?? (jigsaw.game.isShown ? jigsaw.game.boardRect : undefined);
  const { reportError, themes } = services;
  const canvas = { paused: !lifecycle.isAppSeen, reportError };
  // The jigsaw is removed by the end of an animation, but an animation may also end before the
  // classic board is there. `classicBoard` is therefore checked again in the handler, and the
  // jigsaw stays if it is undefined.
  return (
    <ImageContainer item={themes.gameTheme.gameBgColor} className="guide">
      {!isJigsawGone && (
        <div
          className="guide-board"
          data-leaving={classicBoard && true}
          onAnimationEnd={() => setJigsawGone(classicBoard !== undefined)}
        >
          <GameCanvas game={jigsaw.game} {...canvas} />
        </div>
      )}
      {jigsaw.isDone && (
        <div className="guide-board" data-phase={classicBoard ? undefined : "loading"}>
          <GameCanvas game={opened.reported} {...canvas} />
          <GameButtons game={opened.reported} />
        </div>
      )}
      {board && <LessonPanel guide={guide} isAboutJigsaw={!classicBoard} board={board} />}
    </ImageContainer>
  );
});

function openGuide() {
  const services = gameServices();
  // The grant is noted as due before it is started. Neither is awaited, so the page closes at
  // once.
  const complete = () => {
    void services.preferences.write(preferenceKeys.isBetaGrantDue, true);
    void grantBetaProps(services);
    Injector.provide(RouteUtils).pop();
  };
  const guide = new GuideStore(services, complete);
  const game = new PuzzleGame(guide.engine, guide, {}, lessonParts(guide, services), services);
  const jigsaw = new JigsawLesson(casualServices());
  const lifecycle = Injector.provideParams(LifecycleStore, routePaths.guide.base);
  // The canvas and the buttons get `reported`, which logs touches and hands them to `game`. `game`
  // is returned as well, because the page needs its places and has to dispose it.
  return {
    services,
    guide,
    game,
    jigsaw,
    lifecycle,
    reported: new DragReports(game, guide, services.analytics),
  };
}

/** Gives the player two `rotate` props: one for the last lesson, and one for the first game. */
async function supplyRotateProps({ services: { props } }: ReturnType<typeof openGuide>): Promise<void> {
  await props.ready;
  // With none or one left the player gets the reward, with two or more nothing, so opening the
  // lessons again doesn't add to a full supply.
  if (props.rotate < 2) await props.rewarded("guide", { rotate: 2 });
}
