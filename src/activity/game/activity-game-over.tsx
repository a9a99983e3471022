/*
 * Shows the full-screen dialog at the end of a level and turns the tapped button into a boolean
 * for the caller. A win shows a random title and the picture of the target, and a loss shows the
 * level's number and what is still missing. The dialog copies what it needs from the level when it
 * first renders, and doesn't follow the level after that.
 */
import { useState } from "react";
import { getGameOverRandomTitle } from "../../classic/game-over-titles";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BorderedText } from "../../kit/bordered-text";
import { CanvasPreview } from "../../kit/canvas-preview";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { ResultCard } from "../../kit/result-card";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { colorful } from "../../skins/themes/colorful";
import { S } from "../../texts/s";
import type { PlayedLevel } from "./played-level";
import "./activity-game-over.css";

type EndedLevel = Pick<PlayedLevel, "progress" | "target" | "remains">;

/** Shows the result of a level. Returns whether the player continues, with the next level or the same one. */
export async function showActivityGameOver(level: EndedLevel, number: number): Promise<boolean> {
  // `mayPop` refuses other ways of leaving, so the player has to choose one of the two buttons.
  const goesOn = await DialogUtils.showFullScreenDialog<boolean>(
    (close) => <ActivityGameOver level={level} number={number} close={close} />,
    "activity_game_over",
    { barrierColor: 0xa0000000, transition: { name: "fade", milliseconds: 400 }, mayPop: () => false },
  );
  // The dialog may also end without a result, which counts as not continuing.
  return goesOn === true;
}

interface ActivityGameOverProps {
  level: EndedLevel;
  number: number;
  /**
   * `true` for the next level or another try, `false` for the back button.
   */
  close: (goesOn: boolean) => void;
}

function ActivityGameOver({ level, number, close }: ActivityGameOverProps) {
  // Keeps the result, since the next level may start while this dialog is still fading out.
  const [{ isWon, title, target, remains }] = useState(() => endOf(level));
  return (
    <div className="activity-over">
      <ResultCard
        banner={`assets/images/game_over/${isWon ? "ending_banner_1" : "daily_banner_failed"}.webp`}
        title={title}
        theme={colorful}
      >
        {isWon && target && (
          <div className="activity-over-panel activity-over-target gives-way">
            <CanvasPreview view={target} className="activity-over-picture" />
          </div>
        )}
        {!isWon && (
          <>
            <BorderedText className="activity-over-level">Level {number}</BorderedText>
            {remains && (
              <>
                <div className="activity-over-panel activity-over-bar">
                  <CanvasPreview view={remains.bar} className="activity-over-picture" />
                </div>
                <CanvasPreview view={remains.board} className="activity-over-board gives-way" />
              </>
            )}
          </>
        )}
        <div className="activity-over-buttons">
          <BackBtnV2 onTap={() => close(false)} />
          <TapEffectBtn onTap={() => close(true)}>
            <GreenButtonContainer className="activity-over-next">
              <FitText>{isWon ? S.game_over_next : S.retry}</FitText>
            </GreenButtonContainer>
          </TapEffectBtn>
        </div>
      </ResultCard>
    </div>
  );
}

/**
 * Called once for each dialog, through the initial state. Calling it on every render would draw a
 * new random title each time.
 */
function endOf({ progress, target, remains }: EndedLevel) {
  // The same limit at which `ActivityGame` counts a level as won.
  const isWon = progress >= 1;
  // Exactly half still gets the second title: 9 of 11 items is above 0.5, but 150 of 300 points is
  // not.
  const consolation = progress > 0.5 ? S.activity_over_title : S.activity_over_title1;
  return { isWon, target, remains, title: isWon ? getGameOverRandomTitle(Math.random) : consolation };
}
