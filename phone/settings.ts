import { existsSync, readFileSync } from "node:fs";
import { loadEnv } from "vite";
import { checkSettings } from "../scripts/settings.mjs";

export type Platform = "android" | "ios";

/** The cloud services' configuration files for an app, in `accounts/`. */
const accountFiles = { android: "google-services.json", ios: "GoogleService-Info.plist" };

export interface PhoneSettings {
  readonly platform: Platform;
  /** The app's name on the phone. */
  readonly name: string;
  /** Shown behind the start picture, and while anything is still loading. */
  readonly background: string;
  /** `PHONE_ID`, the app's id in the stores, which can never change. */
  readonly id: string;
  readonly version: string;
  /** `PHONE_BUILD`, or derived from the version. It has to grow with each upload to a store. */
  readonly build: number;
  /** The cloud services' configuration file, if the deployment has one. */
  readonly accountFile: string | undefined;
  /** The deployment's `VITE_…` variables, as the build reads them. */
  readonly env: Readonly<Record<string, string | undefined>>;
}

export function readSettings(platform: Platform): PhoneSettings {
  const { name, background_color } = JSON.parse(readFileSync("public/manifest.webmanifest", "utf8"));
  const { version }: { version: string } = JSON.parse(readFileSync("package.json", "utf8"));
  const variables = loadEnv("production", ".", ["VITE_", "PHONE_"]);
  checkSettings(variables);
  const { PHONE_ID, PHONE_BUILD, ...env } = variables;
  const accountFile = `accounts/${accountFiles[platform]}`;
  return {
    platform,
    name,
    background: background_color,
    id: PHONE_ID || "com.example.nuvetta",
    version,
    build: Number(PHONE_BUILD || buildOf(version)),
    accountFile: existsSync(accountFile) ? accountFile : undefined,
    env,
  };
}

/** 1.2.3 is 10203. */
const buildOf = (version: string): number =>
  version.split(".").reduce((build, part) => build * 100 + Number(part), 0);

/** Lists what the app lacks because a setting is missing. */
export function gapsIn({ platform, id, accountFile, env }: PhoneSettings): string[] {
  const hasAds = env.VITE_ADS === "mediation";
  const ads = `VITE_ADS_${platform.toUpperCase()}`;
  const gaps = {
    "PHONE_ID: the stores refuse the id of an example": id.startsWith("com.example."),
    "VITE_SERVER: there are no accounts and leaderboards": !env.VITE_SERVER,
    "VITE_SHARE_SITE: players share a link that leads nowhere": !env.VITE_SHARE_SITE,
    "VITE_POLICY_SITE: the stores refuse apps without a privacy policy": !env.VITE_POLICY_SITE,
    "VITE_ADS: cards with the game's own icon replace ads, which looks unfinished to a store":
      !env.VITE_ADS || env.VITE_ADS === "stand-in",
    "VITE_ADS_SDK_KEY: there are no ads": hasAds && !env.VITE_ADS_SDK_KEY,
    [`${ads}_CONSENT_APP: the ads can't ask for consent`]: hasAds && !env[`${ads}_CONSENT_APP`],
    [`${ads}_REWARDED: players can't earn the rewards for videos`]: hasAds && !env[`${ads}_REWARDED`],
    [`${ads}_INTERSTITIAL: there are no ads between games`]: hasAds && !env[`${ads}_INTERSTITIAL`],
    [`${ads}_BANNER: there are no banners`]: hasAds && !env[`${ads}_BANNER`],
    [`accounts/${accountFiles[platform]}: the app can't use the cloud services`]:
      !accountFile && (env.VITE_FIREBASE || env.VITE_REMOTE_CONFIG === "firebase"),
    "VITE_SOCIAL_CLIENT_TOKEN: the social network rejects events":
      env.VITE_SOCIAL_APP_ID && !env.VITE_SOCIAL_CLIENT_TOKEN,
  };
  return Object.entries(gaps).flatMap(([gap, isOpen]) => (isOpen ? [gap] : []));
}

/** Links to this site open the app. The site has to confirm that in its `.well-known/` folder. */
export const linkedSite = ({ env }: PhoneSettings): string | undefined =>
  env.VITE_SHARE_SITE ? new URL(env.VITE_SHARE_SITE).hostname : undefined;
