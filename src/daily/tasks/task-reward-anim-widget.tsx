import { type TransitionEvent, useState } from "react";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { VideoIcon } from "../../kit/icons";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import { RewardRow } from "../reward-row";
import type { LuckWheel } from "./luck-wheel";
import "./task-reward-anim-widget.css";

interface TaskRewardAnimWidgetProps {
  offer: LuckWheel["offer"];
  onChoose: (choice: "claim" | "double" | "retry") => void;
}

/** The prize that the wheel has landed on, and what the player can do with it. Once they have chosen, it fades. */
export function TaskRewardAnimWidget({ offer, onChoose }: TaskRewardAnimWidgetProps) {
  const [shown, show] = useState(offer);
  if (offer && offer !== shown) show(offer);
  if (!shown) return null;
  const { reward, canRetry } = shown;
  // The pressed button has a transition of its own.
  const hide = ({ target, currentTarget }: TransitionEvent<HTMLElement>) => {
    if (!offer && target === currentTarget) show(undefined);
  };
  return (
    <div className="task-prize" inert={!offer} onTransitionEnd={hide}>
      <RewardRow reward={reward} />
      <div className="reward-buttons">
        <TapEffectBtn onTap={() => onChoose(canRetry ? "retry" : "double")}>
          <GreenButtonContainer>
            <VideoIcon />
            <FitText>{canRetry ? S.retry : S.claim}</FitText>
            {!canRetry && <bdi>x2</bdi>}
          </GreenButtonContainer>
        </TapEffectBtn>
        <TapEffectBtn className="task-prize-claim" onTap={() => onChoose("claim")}>
          <FitText>{S.claim}</FitText>
        </TapEffectBtn>
      </div>
    </div>
  );
}
