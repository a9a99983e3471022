import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useState } from "react";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";
import { countDown } from "./count-down";

interface CountDownWidgetProps {
  /** Milliseconds since the epoch. */
  target: number;
  onFinished: () => void;
  /** Renders the remaining milliseconds. */
  children: (left: number) => ReactNode;
}

/** Counts down to a point in time. Pauses in the background, and catches up when the player returns. */
export const CountDownWidget = observer(({ target, onFinished, children }: CountDownWidgetProps) => {
  const [left, setLeft] = useState(() => target - systemClock.now());
  const { state } = Injector.provide(AppLifecycle);

  // A new callback doesn't restart the countdown.
  useEffect(() => {
    if (state === "resumed") return countDown(systemClock, target, setLeft, onFinished);
  }, [target, state]);

  return children(left);
});
