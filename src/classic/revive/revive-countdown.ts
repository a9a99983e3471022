import { action, computed, observable } from "mobx";
import type { Cancel, Clock } from "../../base/clock";

// In milliseconds.
const duration = 5000;
const tick = 20;

/** The time left to revive a lost game. It is paused while the player can't decide. */
export class ReviveCountdown {
  @observable accessor leftMilliseconds = duration;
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
    return this.leftMilliseconds / duration;
  }

  resumeTimer(): void {
    if (this.cancel || this.leftMilliseconds === 0) return;
    this.cancel = this.clock.after(tick, () => this.onTick());
  }

  pauseTimer(): void {
    this.cancel?.();
    this.cancel = undefined;
  }

  /** The player declines. Ignored once their video has been requested. */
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
