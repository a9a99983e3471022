/*
 * Shows rows for switching debug mode, copying the player's data and opening the logs and the
 * remote config. Values come from stores read during rendering, so the observer can follow their
 * changes. Copying goes through `copyText`, which shows a message in every case.
 */
import { observer } from "mobx-react-lite";
import { CloudMessagingStore } from "../backend/cloud-messaging-store";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { showLogViewDialog } from "../kit/log-view-dialog";
import { RouteUtils } from "../navigation/route-utils";
import { RankingStore } from "../player/ranking-store";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { copyText } from "./copy-text";
import { DebugTile } from "./debug-list";
import { LanguageStore } from "./language-store";
import { toolPaths } from "./tool-paths";

/**
 * The app's and the player's data. The device's id and the access token are left out: anyone who has one of them can
 * play as the player.
 */
export const AccountTiles = observer(() => {
  const settings = Injector.provide(SettingStore);
  // There may be no user. The label then shows "null", and a tap makes `copyText` say that there
  // is none yet.
  const { user } = Injector.provide(RankingStore);
  // The language store needs the preference helper, so it comes with a factory that passes it in.
  const { locale } = Injector.provideOnce(
    LanguageStore,
    () => new LanguageStore(Injector.provide(SharedPreferenceHelper)),
  );
  // The push token is requested only on a tap, not while the page renders, and is copied once it
  // has arrived.
  return (
    <>
      <DebugTile
        label="Debug"
        value={settings.isDebug}
        onTap={() => settings.resetDebug(!settings.isDebug)}
      />
      <h2>Data Viewer</h2>
      <DebugTile
        label={`Copy Uid To Clipboard. id: ${user?.uid || null}`}
        onTap={() => copyText(user?.uid)}
      />
      <DebugTile
        label="Copy Push Token To Clipboard"
        onTap={async () => copyText(await Injector.provide(CloudMessagingStore).getToken())}
      />
      <DebugTile label="Stored language" value={locale} onTap={() => copyText(locale)} />
      <DebugTile label="Open Analytics log" onTap={() => showLogViewDialog("Analytics")} />
      <DebugTile label="Log Stack" onTap={() => showLogViewDialog()} />
      <DebugTile
        label="Remote Config"
        onTap={() => Injector.provide(RouteUtils).push(toolPaths.remoteConfig)}
      />
    </>
  );
});
