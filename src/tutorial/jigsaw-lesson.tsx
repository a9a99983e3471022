/*
 * Shows the jigsaw's guide level in a `GameView`, with the lesson's panel over it once the game
 * has objects. The engine and game live in the component's state, are started by an effect and
 * disposed of by its cleanup. The end of the game leads to `onComplete`.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { CasualGame } from "../jigsaw/canvas/casual-game";
import { casualServices } from "../jigsaw/casual-game-services";
import { casualGround } from "../jigsaw/casual-ground";
import { CasualGameEngine } from "../jigsaw/engine/casual-game-engine";
import { guideLevel } from "../jigsaw/rules/casual-levels";
import { GameView } from "../kit/game-view";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { S } from "../texts/s";
import { LessonPanel } from "./lesson-panel";

interface JigsawLessonProps {
  lifecycle: LifecycleStore;
  onComplete: () => void;
  onSkip: () => void;
}

/** A picture that lacks one piece. */
export const JigsawLesson = observer(({ lifecycle, onComplete, onSkip }: JigsawLessonProps) => {
  // The initializer function keeps the same engine and game across renders. It captures
  // `onComplete` at the first render, so a different function passed later isn't called.
  const [{ game, engine }] = useState(() => openLesson(onComplete));
  useEffect(() => {
    engine.start(guideLevel(), { isGuideLevel: true });
    return () => game.dispose();
  }, [engine, game]);
  return (
    <GameView game={game} ground={casualGround} lifecycle={lifecycle}>
      {game.objects && (
        <LessonPanel board={game.boardRect} step={0} onSkip={onSkip} text={S.user_guide_hint_block_jigsaw} />
      )}
    </GameView>
  );
});

function openLesson(onGameOver: () => void) {
  const engine = new CasualGameEngine({}, () => 0);
  const game = new CasualGame(engine, { onGameOver }, casualServices());
  return { engine, game };
}
