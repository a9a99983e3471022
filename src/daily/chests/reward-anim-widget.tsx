import { useRef, useState } from "react";
import type { LevelReward } from "../../economy/level-reward";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import { RewardRow } from "../reward-row";
import "./reward-anim-widget.css";

interface RewardAnimWidgetProps {
  /** What opens. */
  picture: string;
  reward: LevelReward;
  /** Gets what shows the reward. */
  onClaim: (from: Element | null) => unknown;
}

/** A gift wobbles, swells and bursts, and what it holds pops out of it. */
export function RewardAnimWidget({ picture, reward, onClaim }: RewardAnimWidgetProps) {
  const row = useRef<HTMLDivElement>(null);
  const [isClaimed, setClaimed] = useState(false);
  const claim = () => {
    setClaimed(true);
    return onClaim(row.current);
  };
  return (
    <div className="reward-anim" data-claimed={isClaimed || undefined}>
      <img src={picture} alt="" className="reward-anim-gift" />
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
