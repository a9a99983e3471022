import { object, optional, picklist } from "valibot";
import { whole } from "../base/number-schemas";
import { configRecord } from "../config/config-record";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { PropertyStore } from "../economy/property-store";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** Free props for beta players, once they have finished the lessons. */
const BetaUserFreeConfig = configRecord(
  "beta_user_free_property",
  object({
    mode: optional(picklist(["none", "manual", "auto"]), "none"),
    swap: optional(whole, 0),
    rotate: optional(whole, 0),
  }),
);

interface RewardServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "fetched" | "read">;
  readonly preferences: Pick<SharedPreferenceHelper, "update">;
  readonly props: Pick<PropertyStore, "ready" | "rewarded">;
}

/** Gives out due props once the remote configuration is fetched, or else at a later start. */
export async function grantBetaProps({ remoteConfig, preferences, props }: RewardServices): Promise<void> {
  await Promise.all([remoteConfig.fetched, props.ready]);
  await preferences.update(preferenceKeys.isBetaGrantDue, (isDue) => {
    const { mode, swap, rotate } = remoteConfig.read(BetaUserFreeConfig);
    if (isDue && mode === "auto") void props.rewarded("beta_user_auto", { rotate, refresh: swap });
    return false;
  });
}
