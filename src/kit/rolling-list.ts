/** In milliseconds: a scrolling list moves in every frame, but busy phones skip some. */
const frames = 100;

let lastScroll = Number.NEGATIVE_INFINITY;

// Unit tests have no page.
globalThis.addEventListener?.(
  "scroll",
  ({ timeStamp }) => {
    lastScroll = timeStamp;
  },
  { capture: true, passive: true },
);

/** Whether a touch may only be meant to stop a scrolling list. Newer browsers tell by making it uncancellable. */
export const mayStopList = ({ cancelable, timeStamp }: TouchEvent): boolean =>
  !cancelable || timeStamp - lastScroll < frames;
