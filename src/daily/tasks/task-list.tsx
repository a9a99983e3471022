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
  /** Turns the wheel for a finished task. */
  onOpen: (task: Task) => void;
  /** Opens the game in which the task can be done. */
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

/** Slides rows to their new places. Uses transitions, since in Chromium, rows moved by `animate()` can miss taps. */
function useSlidingRows() {
  const list = useRef<HTMLUListElement>(null);
  const before = useRef<readonly HTMLElement[]>([]);
  useLayoutEffect(() => {
    const rows = Array.from(list.current?.querySelectorAll("li") ?? []);
    for (const [index, row] of rows.entries()) {
      // All rows are equally high, so the one now at the old index has the old offset. Opening needs no layout.
      const place = before.current.indexOf(row);
      const last = place !== index && rows[place];
      if (!last) continue;
      row.style.transition = "none";
      row.style.translate = `0 ${last.offsetTop - row.offsetTop}px`;
      // Forces a layout, so that the transition starts there.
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
