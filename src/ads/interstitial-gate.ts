import { minute, second } from "../base/clock";
import type { ConfigOf } from "../config/config-record";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { AdsConfig } from "./ads-configs";
import type { AdServices, FullScreenAd } from "./full-screen-ad";

export interface GateServices extends AdServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
}

/** Returns whether a jigsaw player has reached the level from which they no longer count as new. */
export type NewUserChecker = (minLevel: number) => boolean;

interface ShowOptions {
  readonly newUserChecker?: NewUserChecker;
  /** Set for an interstitial that replaces a video requested by the player: it needs no minimum interval. */
  readonly radFallback?: boolean;
}

/** The reason for showing no interstitial, or "success". */
type InterstitialCheckResult = "interstitial_not_init" | "new_user" | "interval" | "no_fill" | "success";

/** Decides when interstitials may be shown: not to new players, and not too often. */
export class InterstitialGate {
  constructor(
    private readonly ad: () => FullScreenAd | undefined,
    private readonly services: GateServices,
  ) {}

  async check(newUserChecker?: NewUserChecker): Promise<InterstitialCheckResult> {
    const ad = this.ad();
    if (!ad) return "interstitial_not_init";
    const config = this.services.remoteConfig.read(AdsConfig);
    const installedAt = await this.services.preferences.read(preferenceKeys.firstInstallTime);
    const now = this.services.clock.now();
    const isNew = now - installedAt <= config.iadFreeM * minute && !isAdvanced(config, newUserChecker);
    if (isNew) return "new_user";
    if (now - ad.hiddenAt < config.iadShowIS * second) return "interval";
    return (await ad.isReady()) ? "success" : "no_fill";
  }

  /** Returns whether an interstitial will be shown. `scene` is its placement. */
  async show(scene: string, { newUserChecker, radFallback = false }: ShowOptions = {}): Promise<boolean> {
    this.services.analytics.logEventEx("iads_scene_imp", { itemCategory: scene });
    const result = await this.check(newUserChecker);
    const isSpared = result === "new_user" || result === "interval";
    if (result !== "success" && !(radFallback && isSpared)) return this.refuse(scene, result);
    return (await this.ad()?.show(scene)) || this.refuse(scene, "show_fail");
  }

  private refuse(scene: string, reason: string): false {
    this.services.analytics.logEventEx("iads_scene_imp_fail", {
      itemCategory: scene,
      parameters: { reason },
    });
    return false;
  }
}

const isAdvanced = ({ iadBjMinLevel }: ConfigOf<typeof AdsConfig>, checker?: NewUserChecker): boolean =>
  iadBjMinLevel >= 1 && checker?.(iadBjMinLevel) === true;
