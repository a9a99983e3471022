/** Keeps what the game draws, so that it can be drawn again without the game. */
interface Probe {
  /** From now on every step of each frame's drawing is kept. */
  watch(): void;
  /** Draws the kept frames once more, one at a time. */
  replay(): Promise<void>;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

/** Runs in the page, before the game. */
export function installProbe(): void {
  const { prototype } = CanvasRenderingContext2D;
  const members = Object.getOwnPropertyDescriptors(prototype);
  const frames: { readonly time: unknown; readonly steps: (() => void)[] }[] = [];

  const keep = (step: () => void) => {
    const time = document.timeline.currentTime;
    if (frames.at(-1)?.time !== time) frames.push({ time, steps: [] });
    frames.at(-1)?.steps.push(step);
  };

  window.probe = {
    watch() {
      for (const [name, { value, set, get }] of Object.entries(members)) {
        // Questions are the game's own affair.
        if (set) {
          Object.defineProperty(prototype, name, {
            configurable: true,
            get,
            set(setting: unknown) {
              keep(() => set.call(this, setting));
              set.call(this, setting);
            },
          });
        } else if (typeof value === "function" && !/^(get|is|create|measure|constructor)/.test(name)) {
          Object.defineProperty(prototype, name, {
            configurable: true,
            value(...values: unknown[]) {
              keep(() => value.apply(this, values));
              return value.apply(this, values);
            },
          });
        }
      }
    },

    replay() {
      Object.defineProperties(prototype, members);
      return new Promise((resolve) => {
        const draw = () => {
          const frame = frames.shift();
          if (!frame) return resolve();
          for (const step of frame.steps) step();
          requestAnimationFrame(draw);
        };
        requestAnimationFrame(draw);
      });
    },
  };
}
