import { useLayoutEffect, useRef, useState } from "react";
import type { LevelReward } from "../../economy/level-reward";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { startFrom } from "../../kit/start-from";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import { RewardRow } from "../reward-row";
import "./reward-anim-widget.css";

interface RewardAnimWidgetProps {
  /** The closed gift. */
  picture: string;
  /** The gift's element on the page, where the animation starts. */
  origin: () => Element | null | undefined;
  reward: LevelReward;
  /** Receives the element that shows the reward. */
  onClaim: (from: Element | null) => unknown;
}

/** A gift moves in from its place, wobbles, swells and bursts, and the reward pops out of it. */
export function RewardAnimWidget({ picture, origin, reward, onClaim }: RewardAnimWidgetProps) {
  const gift = useRef<HTMLSpanElement>(null);
  const row = useRef<HTMLDivElement>(null);
  const [isClaimed, setClaimed] = useState(false);
  useLayoutEffect(() => {
    const from = origin();
    if (gift.current && from) startFrom(gift.current, from);
  }, []);
  const claim = () => {
    setClaimed(true);
    return onClaim(row.current);
  };
  return (
    <div className="reward-anim" data-claimed={isClaimed || undefined}>
      <span ref={gift} className="reward-anim-way">
        <img src={picture} alt="" className="reward-anim-gift" />
      </span>
      <div className="reward-anim-content">
        <RewardRow reward={reward} rowRef={row} />
        <div className="reward-buttons">
          <TapEffectBtn onTap={claim}>
            <GreenButtonContainer>
              <FitText>{S.claim}</FitText>
            </GreenButtonContainer>
          </TapEffectBtn>
        </div>
      </div>
    </div>
  );
}
