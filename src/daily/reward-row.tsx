import type { Ref } from "react";
import type { LevelReward } from "../economy/level-reward";
import { rewardItems } from "./reward-items";
import "./reward-row.css";

/** The items of a reward, side by side. They pop up. */
export const RewardRow = ({ reward, rowRef }: { reward: LevelReward; rowRef?: Ref<HTMLDivElement> }) => (
  <div ref={rowRef} className="reward-row">
    {rewardItems(reward).map(({ kind, amount, picture }) => (
      <span key={kind} className="reward-row-item">
        <img src={picture} alt="" />
        <span dir="ltr">+{amount}</span>
      </span>
    ))}
  </div>
);
