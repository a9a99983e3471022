import type { LevelReward } from "../../economy/level-reward";
import { BlueColorsBtn } from "../../kit/blue-colors-btn";
import { FitText } from "../../kit/fit-text";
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
      <div className="reward-anim-button">
        <BlueColorsBtn onTap={onClaim}>
          <FitText>{S.claim}</FitText>
        </BlueColorsBtn>
      </div>
    </div>
  </div>
);
