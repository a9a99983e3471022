import { reaction } from "mobx";
import type { Clock } from "../base/clock";
import type { AppLifecycle } from "./app-lifecycle";

/** What browsers take for the player's leave to make a noise. */
const permissions = ["pointerup", "touchend", "keydown"];

/** In milliseconds: the first touch wakes the speaker and may ask for a sound at the same moment. */
const tolerableDelay = 100;

/** Phones in their strictest safety mode let pages make none. */
const canPlay = (): boolean => globalThis.AudioContext !== undefined;

/** Short sounds that start at once and mix. One that can't start at once is dropped: nothing plays late. */
export class SoundPool {
  private readonly sounds = new Map<string, AudioBuffer>();
  private context: AudioContext | undefined;
  private output: AudioNode | undefined;
  private waking: Promise<void> | undefined;

  constructor(
    page: Window,
    app: AppLifecycle,
    private readonly clock: Clock,
  ) {
    if (!canPlay()) return;
    // Phone calls and other apps take the speaker away at any time, so every touch looks after it.
    for (const event of permissions) page.addEventListener(event, () => this.wake(), { capture: true });
    reaction(
      () => app.state,
      (state) => (state === "resumed" ? this.wake() : this.context?.suspend()),
    );
  }

  async load(address: string): Promise<void> {
    if (!canPlay()) return;
    // Making it takes long, and the network would bring that into the middle of a move.
    this.context ??= new AudioContext();
    const response = await fetch(address);
    if (!response.ok) throw new Error(`${address} answered with status ${response.status}`);
    this.sounds.set(address, await this.context.decodeAudioData(await response.arrayBuffer()));
  }

  /** Silent until the sound has loaded and the player has touched the screen. At twice the speed it is an octave up. */
  async play(address: string, speed = 1): Promise<void> {
    const buffer = this.sounds.get(address);
    const asked = this.clock.now();
    await this.waking;
    const { context, output } = this;
    const late = this.clock.now() - asked > tolerableDelay;
    if (!buffer || !output || context?.state !== "running" || late) return;
    const source = new AudioBufferSourceNode(context, { buffer, playbackRate: speed });
    source.connect(output);
    source.start();
  }

  private wake(): void {
    const { context } = this;
    if (!context || (this.output && context.state === "running")) return;
    // What was playing when the speaker went silent is cut off here, or it would go on now.
    this.output?.disconnect();
    this.output = new GainNode(context);
    this.output.connect(context.destination);
    this.waking = context.resume().catch(() => {
      // The next touch tries again.
    });
  }
}
