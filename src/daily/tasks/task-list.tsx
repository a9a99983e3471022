import { useLayoutEffect, useRef } from "react";
import { addressOf } from "../../base/address-of";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import { getTaskItemCategory, isDone, type Task } from "./task";
import { getTaskIcon, getTaskTitle } from "./task-looks";
import { TaskProgressWidget } from "./task-progress-widget";
import "../../kit/quiet-button.css";
import "./task-list.css";

interface TaskListProps {
  tasks: readonly Task[];
  /** Turns the wheel for a task that is done. */
  onOpen: (task: Task) => void;
  /** Leads to where the task can be done. */
  onPlay: (task: Task) => void;
}

export const TaskList = ({ tasks, onOpen, onPlay }: TaskListProps) => (
  <ul ref={useSlidingRows()} className="task-list">
    {tasks.map((task) => (
      <li key={getTaskItemCategory(task)}>
        <span className="task-tile">
          <img src={addressOf(getTaskIcon(task))} alt="" />
        </span>
        <div className="task-lines">
          <FitText className="task-title">{getTaskTitle(task)}</FitText>
          <TaskProgressWidget progress={task.progress} />
        </div>
        {task.isOpened ? (
          <DoneMark />
        ) : (
          <TaskButton isReady={isDone(task)} onTap={() => (isDone(task) ? onOpen(task) : onPlay(task))} />
        )}
      </li>
    ))}
  </ul>
);

/** A row that gets another place slides there, with its style: what `animate()` moves can lose its taps in Chromium. */
function useSlidingRows() {
  const list = useRef<HTMLUListElement>(null);
  const before = useRef<readonly HTMLElement[]>([]);
  useLayoutEffect(() => {
    const rows = Array.from(list.current?.querySelectorAll("li") ?? []);
    for (const [index, row] of rows.entries()) {
      // All are of one height, so another row is where it was. A page that opens needn't be laid out for this.
      const place = before.current.indexOf(row);
      const last = place !== index && rows[place];
      if (!last) continue;
      row.style.transition = "none";
      row.style.translate = `0 ${last.offsetTop - row.offsetTop}px`;
      // From there on, the browser lets it slide.
      row.getBoundingClientRect();
      row.removeAttribute("style");
    }
    before.current = rows;
  });
  return list;
}

export const DoneMark = () => (
  <img src={addressOf("assets/images/task/done.webp")} alt={S.claimed} className="task-done" />
);

export const TaskButton = ({ isReady, onTap }: { isReady: boolean; onTap: () => void }) => (
  <TapEffectBtn onTap={onTap}>
    {isReady ? (
      <GreenButtonContainer className="task-button">
        <FitText>{S.daily_task_btn_open}</FitText>
      </GreenButtonContainer>
    ) : (
      <span className="quiet-button task-button">
        <FitText>{S.daily_task_btn_play}</FitText>
      </span>
    )}
  </TapEffectBtn>
);
