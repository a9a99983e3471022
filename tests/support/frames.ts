/** The requested frame, shared by all tests in a file. */
let next: FrameRequestCallback | undefined;
let now = 0;

/** From now on, there are frames only when a test calls `passFrames`. */
export function holdFrames(): void {
  globalThis.requestAnimationFrame = (callback) => {
    next = callback;
    return 1;
  };
}

export function passFrames(frames: number, milliseconds = 16): void {
  for (let frame = 0; frame < frames; frame++) {
    const due = next;
    next = undefined;
    now += milliseconds;
    due?.(now);
  }
}

export const asksForFrames = (): boolean => next !== undefined;
