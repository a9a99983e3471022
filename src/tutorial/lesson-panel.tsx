import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import { FitParagraph } from "../kit/fit-paragraph";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import type { GamePlaces } from "../puzzle/canvas/furniture";
import { highlightWords } from "../texts/highlight-words";
import { S } from "../texts/s";
import type { GuideStore } from "./guide-store";
import "./lesson-panel.css";

/** What the lesson is about, over the board, with the way out of it. */
export const LessonPanel = observer(
  ({ guide, places }: { guide: GuideStore; places: GamePlaces | undefined }) => {
    if (!places) return null;
    const { left, top, width, height } = places.board;
    const style = {
      "--left": `${left}px`,
      "--top": `${top}px`,
      "--width": `${width}px`,
      "--height": `${height}px`,
    } as CSSProperties;
    return (
      <div className="lesson" style={style}>
        <section className="lesson-panel" aria-live="polite">
          <TapEffectBtn className="lesson-skip" onTap={() => guide.skip()}>
            {S.skip}
          </TapEffectBtn>
          <FitParagraph key={guide.step}>
            <span>{textOf(guide.step)}</span>
          </FitParagraph>
        </section>
        {guide.nextMove === "turnOn" && (
          <p className="lesson-bubble">
            <Highlighted
              text={S.user_guide_hint_text_9}
              words={{ rotation: S.user_guide_hint_var_rotation }}
            />
          </p>
        )}
      </div>
    );
  },
);

function textOf(step: number) {
  if (step === 1) return S.user_guide_hint_text_2;
  if (step === 2) return S.user_guide_hint_text_3_1;
  const words = { block: S.user_guide_hint_var_block, into: S.user_guide_hint_var_into_line };
  return (
    <>
      {S.user_guide_hint_endless}
      <br />
      <Highlighted text={S.user_guide_hint_text_1.replaceAll("\n", "")} words={words} />
    </>
  );
}

const Highlighted = ({ text, words }: { text: string; words: Readonly<Record<string, string>> }) =>
  highlightWords(text, words).map(({ text, token }, index) =>
    token ? <em key={index}>{text}</em> : <span key={index}>{text}</span>,
  );
