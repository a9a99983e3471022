import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

/** Only the first moves of a game show how skilled a player is. */
const lastStep = 30;
const skilledComboWipes = 2;

/** Permanently marks players as skilled who wipe two lines at once or continue a combo early in a game. */
export class SkilledUserDetector {
  private comboWipeCount = 0;

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
    /** Called once the player is marked, since their difficulty settings may change. */
    private readonly didMark: () => void,
  ) {}

  /** Called after every wipe. */
  async detect(step: number, lines: number, isCombo: boolean): Promise<void> {
    if (step > lastStep || (await this.preferences.read(preferenceKeys.isActiveSkilledUser))) return;
    if (lines < 2 && isCombo) this.comboWipeCount++;
    if (lines < 2 && this.comboWipeCount < skilledComboWipes) return;
    await this.preferences.write(preferenceKeys.isActiveSkilledUser, true);
    this.analytics.logEvent("skilled_user_active");
    this.didMark();
  }

  resetCurrentCount(): void {
    this.comboWipeCount = 0;
  }
}
