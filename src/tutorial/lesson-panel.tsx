/*
 * Places the lesson's text and the skip button by the board's rectangle, which reaches the style
 * sheet as custom properties. The text depends on `guide.step` unless the jigsaw is taught, and a
 * bubble is added while the next move is to switch turning on. As an observer, the component
 * renders again when the guide's observable values change.
 */
import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import type { Rect } from "../canvas/geometry";
import { FitParagraph } from "../kit/fit-paragraph";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { onOneLine } from "../texts/highlight-words";
import { S } from "../texts/s";
import type { GuideStore } from "./guide-store";
import { Highlighted } from "./highlighted";
import "./lesson-panel.css";

interface LessonPanelProps {
  guide: GuideStore;
  /** The jigsaw comes before the classic game's lessons. */
  isAboutJigsaw: boolean;
  /** The board with its frame. */
  board: Rect;
}

/** Explains the lesson above the board, next to the button that skips all lessons. */
export const LessonPanel = observer(({ guide, isAboutJigsaw, board }: LessonPanelProps) => {
  // React adds no unit to custom properties, hence the explicit `px`, and `CSSProperties` doesn't
  // list them, hence the cast.
  const style = {
    "--left": `${board.left}px`,
    "--top": `${board.top}px`,
    "--width": `${board.width}px`,
    "--height": `${board.height}px`,
  } as CSSProperties;
  // The paragraph's `key` changes with the lesson, so React mounts a new `FitParagraph` that keeps
  // no state from the former text.
  return (
    <div className="lesson" style={style}>
      <section className="lesson-panel" aria-live="polite">
        <TapEffectBtn className="lesson-skip" onTap={() => guide.skip()}>
          {S.skip}
        </TapEffectBtn>
        <FitParagraph key={isAboutJigsaw ? "jigsaw" : guide.step}>
          <span>{isAboutJigsaw ? S.user_guide_hint_block_jigsaw : textOf(guide.step)}</span>
        </FitParagraph>
      </section>
      {guide.nextMove === "turnOn" && (
        <p className="lesson-bubble">
          <Highlighted text={S.user_guide_hint_text_9} words={{ rotation: S.user_guide_hint_var_rotation }} />
        </p>
      )}
    </div>
  );
});

/**
 * Each step other than 1 and 2 gets the first lesson's text.
 */
function textOf(step: number) {
  if (step === 1) return S.user_guide_hint_text_2;
  if (step === 2) return S.user_guide_hint_text_3_1;
  const words = { block: S.user_guide_hint_var_block, into: S.user_guide_hint_var_into_line };
  return (
    <>
      <small>{S.user_guide_hint_endless}</small>
      <Highlighted text={onOneLine(S.user_guide_hint_text_1)} words={words} />
    </>
  );
}
