import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { showLogViewDialog } from "../kit/log-view-dialog";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { DebugTile } from "./debug-list";
import { FeedBackWidget } from "./feedback-widget";

/** What the app knows of itself and its player. */
export const AccountTiles = observer(() => {
  const settings = Injector.provide(SettingStore);
  return (
    <>
      <DebugTile
        label="Debug mode"
        value={settings.isDebug}
        onTap={() => settings.resetDebug(!settings.isDebug)}
      />
      <h2>Data</h2>
      <DebugTile
        label="Remote Config"
        onTap={() => Injector.provide(RouteUtils).push(routePaths.debugRemoteConfig.path())}
      />
      <DebugTile label="Latest log records" onTap={showLogViewDialog} />
      <FeedBackWidget />
    </>
  );
});
