import { action, computed, observable } from "mobx";
import type { Cancel, Clock } from "../../base/clock";

// In milliseconds.
const patience = 5000;
const tick = 20;

/** The time in which a lost game can still be saved. It stands still whenever the player can't use it. */
export class ReviveCountdown {
  @observable accessor leftMilliseconds = patience;
  private cancel: Cancel | undefined;

  constructor(
    private readonly clock: Clock,
    private readonly onEnd: () => void,
  ) {}

  @computed get leftSecond(): number {
    return Math.ceil(this.leftMilliseconds / 1000);
  }

  /** From 1 down to 0. */
  get share(): number {
    return this.leftMilliseconds / patience;
  }

  resumeTimer(): void {
    if (this.cancel || this.leftMilliseconds === 0) return;
    this.cancel = this.clock.after(tick, () => this.onTick());
  }

  pauseTimer(): void {
    this.cancel?.();
    this.cancel = undefined;
  }

  /** The player doesn't want to. That comes too late where their video is on its way. */
  giveUp(): void {
    if (this.cancel) this.onEnd();
  }

  @action private onTick(): void {
    this.cancel = undefined;
    this.leftMilliseconds -= tick;
    if (this.leftMilliseconds > 0) this.resumeTimer();
    else this.onEnd();
  }
}
