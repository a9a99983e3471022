import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useState } from "react";
import { Injector } from "../base/injector";
import type { Rect } from "../canvas/geometry";
import { bestScoreTitles } from "../classic/game-over-titles";
import { SoundUtil } from "../feedback/sound-util";
import { afterFrames } from "../kit/after-frames";
import { FitText } from "../kit/fit-text";
import { LottieWidget } from "../kit/lottie-widget";
import type { BestScores } from "../player/best-scores";
import type { GamePlaces } from "../puzzle/canvas/furniture";
import type { BestScoreType } from "../storage/preference-operations";
import "./best-score-animation.css";

interface BestScoreAnimationProps {
  bests: BestScores;
  places: GamePlaces | undefined;
  onEnd: () => void;
}

// In frames: those of the drop and of its coins have enough to do, and so has the one in which the badge comes.
const afterDrop = 7;
const afterBadge = 2;

/** A beaten best is celebrated over the running game, which goes on under it. */
export const BestScoreAnimation = observer(({ bests, places, onEnd }: BestScoreAnimationProps) => {
  const best = bests.showBestScoreAnim;
  const [due, setDue] = useState<BestScoreType>();
  useEffect(() => best && afterFrames(afterDrop, () => setDue(best)), [best]);
  if (!best || best !== due || !places?.score) return null;
  const finish = () => {
    bests.didShow();
    onEnd();
  };
  return <Celebration key={best} best={best} board={places.board} panel={places.score} onFinish={finish} />;
});

interface CelebrationProps {
  best: BestScoreType;
  board: Rect;
  /** Where the bests are shown. */
  panel: Rect;
  onFinish: () => void;
}

function Celebration({ best, board, panel, onFinish }: CelebrationProps) {
  const [isLit, setLit] = useState(false);
  useEffect(() => {
    Injector.provide(SoundUtil).playOnRanking();
    return afterFrames(afterBadge, () => setLit(true));
  }, []);
  const style = {
    "--top": `${board.top + 0.3 * board.height}px`,
    "--panel-x": `${panel.left + 0.36 * panel.width}px`,
    "--panel-top": `${panel.top}px`,
  } as CSSProperties;
  return (
    <div
      className="best-score"
      data-best={best}
      style={style}
      onAnimationEnd={(event) => event.target === event.currentTarget && onFinish()}
    >
      {isLit && best === "total" && (
        <LottieWidget path="assets/lottie/best_score/best_score.json" className="best-score-burst" />
      )}
      {isLit && (
        <LottieWidget
          path="assets/lottie/yuancaidai.json"
          delay={50}
          className="best-score-ribbons"
          onStart={() => Injector.provide(SoundUtil).playOnBestScore()}
        />
      )}
      <div className="best-score-badge">
        <FitText smallest={12}>{bestScoreTitles[best]}</FitText>
      </div>
      {isLit && <LottieWidget path="assets/lottie/ranking.json" delay={600} className="best-score-emblem" />}
    </div>
  );
}
