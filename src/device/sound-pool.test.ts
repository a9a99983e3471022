/*
 * Checks which sounds the pool starts and which it drops, without real audio, network or time. The
 * audio classes and `fetch` are stubbed, and a manual clock sets the delay between a touch and the
 * moment the context runs. A sound counts as started when its source reports the playback rate to
 * `started`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import type { AppLifecycle } from "./app-lifecycle";
import { SoundPool } from "./sound-pool";

/** An audio context whose permission is granted when the test says so. */
class Speaker {
  /**
   * Static, because the pool creates the context itself and the tests don't get hold of it. The
   * values outlast a test, so each test sets those that its result depends on.
   */
  static state = "suspended";
  static allow = () => {};
  static made = 0;
  constructor() {
    Speaker.made += 1;
  }
  decodeAudioData = async () => ({});
  get state() {
    return Speaker.state;
  }
  /**
   * Stays pending until the test calls `allow`, which keeps `play` waiting as well.
   */
  resume() {
    return new Promise<void>((resolve) => {
      Speaker.allow = () => {
        Speaker.state = "running";
        resolve();
      };
    });
  }
}

class Output {
  connect() {}
  disconnect() {}
}

const started = vi.fn();

beforeEach(() => {
  started.mockClear();
  vi.stubGlobal("AudioContext", Speaker);
  vi.stubGlobal("GainNode", Output);
  vi.stubGlobal(
    "AudioBufferSourceNode",
    class extends Output {
      constructor(_: unknown, { playbackRate }: AudioBufferSourceOptions) {
        super();
        this.start = () => started(playbackRate);
      }
      start: () => void;
    },
  );
  // An empty response has status 200, so `load` accepts it, and the stubbed decoder ignores the
  // content.
  vi.stubGlobal("fetch", async () => new Response());
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  { when: "before any touch", state: "suspended", touched: false, wait: 0, plays: 0 },
  { when: "with the touch that wakes the speaker", state: "suspended", touched: true, wait: 30, plays: 1 },
  { when: "on a speaker that wakes too late", state: "suspended", touched: true, wait: 500, plays: 0 },
  { when: "on a speaker that is awake from the start", state: "running", touched: true, wait: 0, plays: 1 },
])("a sound asked for $when starts $plays times", async ({ state, touched, wait, plays }) => {
  Speaker.state = state;
  const page = new EventTarget();
  const clock = new ManualClock();
  const pool = new SoundPool(page as Window, { state: "resumed" } as AppLifecycle, clock);
  await pool.load("click.mp3");
  // This has to follow `load`: without a context, a touch does nothing.
  if (touched) page.dispatchEvent(new Event("pointerup"));
  // Not awaited yet: `play` notes the time at once and then waits for the context. Winding by 30
  // stays within the tolerated 100 milliseconds, winding by 500 doesn't.
  const played = pool.play("click.mp3", 1.5);
  clock.wind(wait);
  Speaker.allow();
  await played;
  expect(started.mock.calls).toEqual(plays ? [[1.5]] : []);
});

test("the audio context, whose creation blocks the browser, doesn't wait for a slow network: a move may have begun by then", () => {
  // The network never answers, so whatever `load` does after `fetch` can't happen here.
  vi.stubGlobal("fetch", () => new Promise(() => {}));
  const pool = new SoundPool(
    new EventTarget() as Window,
    { state: "resumed" } as AppLifecycle,
    new ManualClock(),
  );
  Speaker.made = 0;
  void pool.load("click.mp3");
  void pool.load("score.mp3");
  // Both calls have run as far as `fetch` by now, and the second one reused the first one's
  // context.
  expect(Speaker.made).toBe(1);
});

test("if pages may not play sounds, a touch does no harm and nothing is loaded", async () => {
  vi.stubGlobal("AudioContext", undefined);
  const fetched = vi.fn();
  vi.stubGlobal("fetch", fetched);
  const page = new EventTarget();
  const pool = new SoundPool(page as Window, { state: "resumed" } as AppLifecycle, new ManualClock());
  page.dispatchEvent(new Event("pointerup"));
  await pool.load("click.mp3");
  await pool.play("click.mp3");
  expect(fetched).not.toHaveBeenCalled();
});
