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
  onClaim: () => unknown;
}

/** A gift wobbles, swells and bursts, and what it holds pops out of it. */
export const RewardAnimWidget = ({ picture, reward, onClaim }: RewardAnimWidgetProps) => (
  <div className="reward-anim">
    <img src={picture} alt="" className="reward-anim-gift" />
    <div className="reward-anim-content">
      <RewardRow reward={reward} />
      <div className="reward-buttons">
        <TapEffectBtn onTap={onClaim}>
          <GreenButtonContainer>
            <FitText>{S.claim}</FitText>
          </GreenButtonContainer>
        </TapEffectBtn>
      </div>
    </div>
  </div>
);
