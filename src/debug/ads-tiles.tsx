/*
 * Shows rows that open the ad tools, switch `noRewardAd` and refresh the consents. The ad service
 * is looked up on each tap, so rendering the rows doesn't need it.
 */
import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { showCommonToast } from "../kit/toast";
import { appServices } from "../services/app-services";
import { DebugTile } from "./debug-list";
import { showFundingChoiceDialog } from "./funding-choice-debug-dialog";

export const AdsTiles = observer(() => {
  const settings = Injector.provide(SettingStore);
  const refreshConsents = async () => {
    // The result is text for the toast, and an empty one counts as nothing passed on.
    const passedOn = await appServices().ads.refreshConsents();
    showCommonToast(passedOn ? `Passed on: ${passedOn}` : "There is nothing to pass on");
  };
  return (
    <>
      <DebugTile label="Max Debug" onTap={() => appServices().ads.openDebugger()} />
      <DebugTile label="Funding Choice Debug" onTap={showFundingChoiceDialog} />
      <DebugTile
        label="No Reward Ads"
        value={settings.noRewardAd}
        onTap={() => settings.setNoRewardAd(!settings.noRewardAd)}
      />
      <DebugTile label="Refresh Consent Mode" onTap={refreshConsents} />
    </>
  );
});
