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
  /** Shows the milliseconds that are left. */
  children: (left: number) => ReactNode;
}

/** Counts down to a moment. It rests in the background, and looks at the clock when the player is back. */
export const CountDownWidget = observer(({ target, onFinished, children }: CountDownWidgetProps) => {
  const [left, setLeft] = useState(() => target - systemClock.now());
  const { state } = Injector.provide(AppLifecycle);

  // A new callback is no reason to start again.
  useEffect(() => {
    if (state === "resumed") return countDown(systemClock, target, setLeft, onFinished);
  }, [target, state]);

  return children(left);
});
