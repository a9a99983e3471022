import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import type { GamePlaces } from "../../puzzle/canvas/game-parts";
import { S } from "../../texts/s";
import { Highlighted } from "../../tutorial/highlighted";
import "./daily-lesson-bubble.css";

/** Explains the lesson's row to a new player, over the board's first rows. */
export const DailyLessonBubble = observer(({ places }: { places: GamePlaces | undefined }) => {
  if (!places) return null;
  const { left, top, width, height } = places.board;
  const style = {
    left: `${left}px`,
    width: `${width}px`,
    bottom: `calc(100% - ${top + 0.36 * height}px)`,
  } as CSSProperties;
  const words = {
    block: S.daily_challenge_guide_toast_var_block,
    into: S.daily_challenge_guide_toast_var_star,
  };
  return (
    <div className="daily-lesson" style={style}>
      <ThemeDialogContainer className="daily-lesson-bubble">
        <Highlighted text={S.daily_challenge_guide_toast_text} words={words} />
      </ThemeDialogContainer>
    </div>
  );
});
