/*
 * Shows the wheel's offer and reports the player's choice. The wheel drops its offer as soon as a
 * choice is made, so the widget keeps a copy in its own state to have something to draw while it
 * fades.
 */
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

/** The prize that the wheel has landed on, with buttons to claim it. Fades out once the player has chosen. */
export function TaskRewardAnimWidget({ offer, onChoose }: TaskRewardAnimWidgetProps) {
  const [shown, show] = useState(offer);
  // Setting state during a render makes React render again at once. The comparison ends this after
  // one round, since `shown` is then the offer itself.
  if (offer && offer !== shown) show(offer);
  if (!shown) return null;
  const { reward, canRetry } = shown;
  // Transitions of the buttons bubble up to here, too.
  const hide = ({ target, currentTarget }: TransitionEvent<HTMLElement>) => {
    // The end of the fade-in comes here too, but then there still is an offer, and the prize
    // stays.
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
