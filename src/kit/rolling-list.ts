/** In milliseconds: a list that rolls moves in every frame, and busy phones miss some. */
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

/**
 * Whether a touch may do no more than stop a rolling list, which only the browser knows. Newer ones say so: the touch
 * can't be cancelled.
 */
export const mayStopList = ({ cancelable, timeStamp }: TouchEvent): boolean =>
  !cancelable || timeStamp - lastScroll < frames;
