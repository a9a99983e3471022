/*
 * Shows how many of the day's tasks are complete and, once all are, offers the grand reward. The
 * store's claimed flag overrides both the count and the button, so a claimed reward shows only its
 * mark.
 */
import { observer } from "mobx-react-lite";
import type { Ref } from "react";
import { addressOf } from "../../base/address-of";
import { FitText } from "../../kit/fit-text";
import { S } from "../../texts/s";
import { taskCompleteCount } from "./daily-task";
import { DoneMark, TaskButton } from "./task-list";
import { TaskProgressWidget } from "./task-progress-widget";
import type { TaskStore } from "./task-store";
import "./grand-reward-card.css";

interface GrandRewardCardProps {
  store: TaskStore;
  /** The box is being opened over the wheel. */
  isBoxAway: boolean;
  /**
   * The image stays rendered while the box is away, so the ref keeps pointing to an element.
   */
  boxRef: Ref<HTMLImageElement>;
  onClaim: () => void;
}

/** The reward for completing all of the day's tasks. */
export const GrandRewardCard = observer(({ store, isBoxAway, boxRef, onClaim }: GrandRewardCardProps) => {
  const { dailyTask, claimedGrandReward } = store;
  const [done, all] = [taskCompleteCount(dailyTask), dailyTask.taskList.length];
  // An empty list gives 0 rather than 0 / 0, so no button appears before there are tasks. With 7
  // of 10 done it is 0.7.
  const progress = all ? done / all : 0;
  const button =
    progress === 1 ? (
      <TaskButton isReady onTap={onClaim} />
    ) : (
      <span className="grand-reward-count">
        {done}/{all}
      </span>
    );
  return (
    <section className="grand-reward">
      <span className="task-tile grand-reward-box" data-empty={isBoxAway || undefined}>
        <img ref={boxRef} src={addressOf("assets/images/task/reward_box.webp")} alt="" />
      </span>
      <div className="task-lines">
        <FitText className="grand-reward-title">{S.grand_reward}</FitText>
        <FitText className="task-title">{S.complete_all_tasks}</FitText>
        <TaskProgressWidget progress={progress} />
      </div>
      {claimedGrandReward ? <DoneMark /> : button}
    </section>
  );
});
