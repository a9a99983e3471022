import { object, optional, picklist } from "valibot";
import { whole } from "../base/number-schemas";
import { configRecord } from "../config/config-record";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { PropertyStore } from "../economy/property-store";

/** Free props for the players of a test, once they have learnt the game. */
const BetaUserFreeConfig = configRecord(
  "beta_user_free_property",
  object({
    mode: optional(picklist(["none", "manual", "auto"]), "none"),
    swap: optional(whole, 0),
    rotate: optional(whole, 0),
  }),
);

interface RewardServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly props: Pick<PropertyStore, "rewarded">;
}

export async function grantBetaProps({ remoteConfig, props }: RewardServices): Promise<void> {
  const { mode, swap, rotate } = remoteConfig.read(BetaUserFreeConfig);
  if (mode === "auto") await props.rewarded("beta_user_auto", { rotate, refresh: swap });
}
