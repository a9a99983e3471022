import type { Ref } from "react";
import type { LevelReward } from "../economy/level-reward";
import { rewardItems } from "./reward-items";
import "./reward-row.css";

/** What a reward holds, side by side. It pops up. */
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
