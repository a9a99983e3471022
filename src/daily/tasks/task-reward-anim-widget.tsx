import type { LevelReward } from "../../economy/level-reward";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { VideoIcon } from "../../kit/icons";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import { RewardRow } from "../reward-row";
import "./task-reward-anim-widget.css";

interface TaskRewardAnimWidgetProps {
  reward: LevelReward;
  /** Offers another turn of the wheel in place of doubling. */
  canRetry: boolean;
  onChoose: (choice: "claim" | "double" | "retry") => void;
}

/** The prize that the wheel has landed on, and what the player can do with it. */
export const TaskRewardAnimWidget = ({ reward, canRetry, onChoose }: TaskRewardAnimWidgetProps) => (
  <div className="task-prize">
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
