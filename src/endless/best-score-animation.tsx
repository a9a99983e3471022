import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useState } from "react";
import { systemClock } from "../base/clock";
import { later } from "../base/frames";
import { Injector } from "../base/injector";
import type { Shade } from "../canvas/shade";
import { bestScoreTitles } from "../classic/game-over-titles";
import { SoundUtil } from "../feedback/sound-util";
import { FitText } from "../kit/fit-text";
import { LottieWidget } from "../kit/lottie-widget";
import { Later } from "../navigation/later";
import type { BestScores } from "../player/best-scores";
import type { GamePlaces } from "../puzzle/canvas/game-parts";
import type { BestScoreType } from "../storage/preference-operations";
import { shakeLength } from "./shake-page";
import "./best-score-animation.css";

interface BestScoreAnimationProps {
  bests: BestScores;
  places: GamePlaces | undefined;
  shade: Shade;
  onEnd: () => void;
}

/**
 * Celebrates a beaten best over the running game, which continues below. The badge is rendered with the page, as frames
 * are busy by the time it is shown.
 */
export const BestScoreAnimation = observer(({ bests, places, shade, onEnd }: BestScoreAnimationProps) => {
  const best = bests.showBestScoreAnim;
  const [due, setDue] = useState<BestScoreType>();
  useEffect(() => {
    // While the page shakes, the shade would leave its edges bright.
    let cancel = systemClock.after(shakeLength, () => {
      cancel = later(() => setDue(best));
    });
    return () => cancel();
  }, [best]);
  const isDue = best !== undefined && best === due;
  useEffect(() => (isDue ? shade.darken(0.26) : undefined), [isDue, shade]);
  if (!places?.score) return null;
  const { board, score: panel } = places;
  const style = {
    "--top": `${board.top + 0.3 * board.height}px`,
    "--panel-x": `${panel.left + 0.36 * panel.width}px`,
    "--panel-top": `${panel.top}px`,
  } as CSSProperties;
  const finish = () => {
    bests.didShow();
    onEnd();
  };
  const shown = best ?? "total";
  return (
    <div className="best-score" hidden={!isDue} data-best={shown} style={style}>
      <div
        className="best-score-badge"
        onAnimationEnd={({ animationName }) => animationName === "best-score-show" && finish()}
      >
        <FitText smallest={12}>{bestScoreTitles[shown]}</FitText>
      </div>
      {isDue && <Fireworks key={best} best={best} />}
    </div>
  );
});

function Fireworks({ best }: { best: BestScoreType }) {
  useEffect(() => Injector.provide(SoundUtil).playOnRanking(), []);
  return (
    <>
      {best === "total" && (
        <Later>
          <LottieWidget path="assets/lottie/best_score/best_score.json" className="best-score-burst" />
        </Later>
      )}
      <Later>
        <LottieWidget
          path="assets/lottie/yuancaidai.json"
          className="best-score-ribbons"
          onStart={() => Injector.provide(SoundUtil).playOnBestScore()}
        />
      </Later>
      <Later>
        <LottieWidget path="assets/lottie/ranking.json" delay={500} className="best-score-emblem" />
      </Later>
    </>
  );
}
