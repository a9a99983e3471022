import { type Cancel, type Clock, second } from "../base/clock";

/** Reports the remaining milliseconds every second, and calls `onFinished` once less than a second is left. */
export function countDown(
  clock: Clock,
  target: number,
  onTick: (left: number) => void,
  onFinished: () => void,
): Cancel {
  let cancel: Cancel = () => {};
  const check = () => {
    const left = target - clock.now();
    onTick(left);
    if (left < second) onFinished();
    else cancel = clock.after(second, check);
  };
  check();
  return () => cancel();
}
