import { reaction } from "mobx";
import type { Clock } from "../base/clock";
import type { AppLifecycle } from "./app-lifecycle";

/** Events after which browsers let a page play sounds. */
const permissions = ["pointerup", "touchend", "keydown"];

/** In milliseconds: the first touch resumes the audio and may ask for a sound at the same moment. */
const tolerableDelay = 100;

/** Phones in their strictest security mode don't let pages play sounds. */
const canPlay = (): boolean => globalThis.AudioContext !== undefined;

/** Short sounds that start at once and mix. A sound that can't start at once is dropped, never played late. */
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
    // Phone calls and other apps can take the audio over at any time, so every touch checks it.
    for (const event of permissions) page.addEventListener(event, () => this.wake(), { capture: true });
    reaction(
      () => app.state,
      (state) => (state === "resumed" ? this.wake() : this.context?.suspend()),
    );
  }

  async load(address: string): Promise<void> {
    if (!canPlay()) return;
    // Creating it is slow: after waiting for the network, that would fall into the middle of a move.
    this.context ??= new AudioContext();
    const response = await fetch(address);
    if (!response.ok) throw new Error(`${address} answered with status ${response.status}`);
    this.sounds.set(address, await this.context.decodeAudioData(await response.arrayBuffer()));
  }

  /** Silent until the sound has loaded and the player has touched the screen. Twice the speed is an octave higher. */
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
    // Sounds that were playing when the audio was suspended would continue now.
    this.output?.disconnect();
    this.output = new GainNode(context);
    this.output.connect(context.destination);
    this.waking = context.resume().catch(() => {
      // The next touch tries again.
    });
  }
}
