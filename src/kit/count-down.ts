import { type Cancel, type Clock, second } from "../base/clock";

/** Tells the milliseconds left until a moment, second by second, and once less than a second is left that it is over. */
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
