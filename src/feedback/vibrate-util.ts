/*
 * Turns events of the game into haptic types, all through `feedback`, which reads the setting at
 * each call and so follows a change at once.
 */
import type { ReportError } from "../base/report-error";
import type { TapticType } from "../device/haptics";

/** The game's vibration, if it is switched on. */
export class VibrateUtil {
  constructor(
    private readonly settings: { readonly isEnabledVibrationEffects: boolean },
    private readonly vibrate: (type: TapticType) => Promise<void>,
    private readonly reportError: ReportError,
  ) {}

  onEnd(): void {
    this.feedback("pop");
  }

  onWipe(): void {
    this.feedback("peek");
  }

  onJewelCollection(count: number): void {
    if (count > 0) this.feedback(count === 1 ? "peek" : "cancelled");
  }

  private feedback(type: TapticType): void {
    if (!this.settings.isEnabledVibrationEffects) return;
    // Callers don't wait for the vibration, so a rejection has to be caught here.
    this.vibrate(type).catch((error) => this.reportError(error, "vibrate util feedback error"));
  }
}
