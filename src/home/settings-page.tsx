/*
 * Lays out the settings as rows and hands each tap to a store, a route or a device utility.
 * Switches come from feedbackSwitches, and the other rows are written out here; all share one Row
 * component, which tells the two kinds apart by isOn. The translator row and the policy links
 * depend on the deployment and are left out where it doesn't provide them.
 */
import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { readAppVersion } from "../device/app-version";
import { deployment } from "../device/deployment";
import { LauncherUtils } from "../device/launcher-utils";
import { ShareUtil } from "../device/share-util";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { feedbackSwitches } from "../kit/feedback-switches";
import { ChevronIcon, ShareIcon, ThemeIcon, TranslateIcon } from "../kit/icons";
import { Switch } from "../kit/switch";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { S } from "../texts/s";
import { DebugEntrance } from "./debug-entrance";
import { hasPolicies, openPolicyPage } from "./policy-pages";
import "./settings-page.css";

/** The player's settings, with links to skins, sharing and policies. */
export const SettingsPage = observer(() => {
  const routeUtils = Injector.provide(RouteUtils);
  // The event is logged before sharing starts, so it counts taps on the row, including those where
  // the player then shares nothing. The result of shareApp is returned to the button.
  const share = () => {
    Injector.provide(AnalyticsUtil).logEvent("share_app");
    return ShareUtil.shareApp(S.sharePuzzleMessage, S.sharePuzzleSubject);
  };
  return (
    <main className="settings">
      <BlockAppBar title={S.pub_setting} leading={<BackBtnV2 />} />
      <div className="settings-rows">
        <section>
          {feedbackSwitches(Injector.provide(SettingStore)).map((row) => (
            <Row key={row.label} {...row} />
          ))}
        </section>
        <section>
          <Row
            icon={<ThemeIcon />}
            label={S.setting_theme}
            onTap={() => void routeUtils.push(routePaths.theme.path())}
          />
        </section>
        <section>
          <Row icon={<ShareIcon />} label={S.share_app} onTap={share} />
          {deployment.translatorForm && (
            <Row
              icon={<TranslateIcon />}
              label={S.settings_translator}
              onTap={() => LauncherUtils.launchTranslatorUrl()}
            />
          )}
        </section>
        <footer>
          <DebugEntrance>
            <Version />
          </DebugEntrance>
          {hasPolicies && (
            <p className="settings-links">
              <TapEffectBtn onTap={() => void openPolicyPage(routeUtils, S.pub_policy, "policy")}>
                {S.pub_policy}
              </TapEffectBtn>
              <TapEffectBtn onTap={() => void openPolicyPage(routeUtils, S.pub_terms, "termsofservice")}>
                {S.pub_terms}
              </TapEffectBtn>
            </p>
          )}
        </footer>
      </div>
    </main>
  );
});

/**
 * The entries of feedbackSwitches are spread into these props and keyed by label, so their labels
 * must differ from each other.
 */
interface RowProps {
  icon: ReactNode;
  label: string;
  /** For rows that switch something. Other rows open something. */
  isOn?: boolean;
  onTap: () => unknown;
}

function Row({ icon, label, isOn, onTap }: RowProps) {
  // Tests for undefined and not for truth: false is a switch that is off, and must still be drawn
  // and announced as a switch. Without isOn, role and aria-checked are undefined, so React omits
  // them, and a chevron takes the switch's place.
  const isSwitch = isOn !== undefined;
  return (
    <TapEffectBtn role={isSwitch ? "switch" : undefined} aria-checked={isOn} scale={0.97} onTap={onTap}>
      <span className="settings-row">
        {icon}
        <span className="settings-label">{label}</span>
        {isSwitch ? <Switch on={isOn} /> : <ChevronIcon />}
      </span>
    </TapEffectBtn>
  );
}

/**
 * Holds its own state, so the version's arrival renders this line again and not the whole page.
 */
function Version() {
  const [version, setVersion] = useState("");
  // Reads the version once per mount. Until it arrives, or if reading fails, only the word
  // "Version" is visible; a failure goes to the error reports.
  useEffect(() => {
    readAppVersion().then(setVersion, Injector.provide(CrashlyticsUtils).recordError);
  }, []);
  return <span>Version {version}</span>;
}
