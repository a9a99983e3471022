/*
 * Puts the game's settings into the Android manifest: attributes of existing tags, the filter for
 * links to the game's site, the services' metadata and the permissions to remove. Attributes are
 * changed one after the other in a single edit. The other three are named parts, each with a text
 * from the manifest that marks its place, and a part that the settings don't call for gets an
 * empty text.
 */
import { edit, writeOwnPart } from "./edit";
import { type Service, tracksPlayers } from "./services";
import { linkedSite, type PhoneSettings } from "./settings";

const file = "android/app/src/main/AndroidManifest.xml";

/** Each with its tag. */
const attributes = [
  ["manifest", "xmlns:tools", "http://schemas.android.com/tools"],
  // On large screens, newer versions of Android ignore the orientation of apps that aren't games.
  ["application", "android:appCategory", "game"],
  ["application", "android:dataExtractionRules", "@xml/backup"],
  ["application", "android:fullBackupContent", "@xml/old_backup"],
  ["activity", "android:screenOrientation", "portrait"],
] as const;

/** Permissions that plugins add. The game's reminders needn't be exact to the second. */
const unneeded = ["android.permission.SCHEDULE_EXACT_ALARM"];
/**
 * These go only if the settings don't lead to tracking. Otherwise they stay as the plugins declare
 * them.
 */
const onlyForTracking = [
  "android.permission.ACCESS_ADSERVICES_AD_ID",
  "android.permission.ACCESS_ADSERVICES_ATTRIBUTION",
  "com.google.android.gms.permission.AD_ID",
];

export function setManifest(settings: PhoneSettings, services: readonly Service[]): void {
  edit(file, (text) =>
    attributes.reduce((changed, [tag, name, value]) => {
      // An attribute that is present gets the new value, and a missing one goes right after the
      // tag's name: <application becomes <application android:appCategory="game". A second run
      // therefore changes nothing.
      const attribute = `${name}="${value}"`;
      const old = new RegExp(`${name}=".*?"`);
      return old.test(changed)
        ? changed.replace(old, attribute)
        : changed.replace(`<${tag}`, `<${tag} ${attribute}`);
    }, text),
  );
  writeOwnPart(file, "links", "</intent-filter>", linksTo(linkedSite(settings)));
  const entries = services.flatMap(({ metadata }) => Object.entries(metadata?.(settings) ?? {}));
  // Only undefined leaves an entry out. Values such as 0 or false are still written, as text.
  const lines = entries.flatMap(([name, value]) => (value === undefined ? [] : [metadata(name, `${value}`)]));
  writeOwnPart(file, "services", "</activity>", lines.join("\n"));
  // The manifest merger drops a permission with this mark even if a library declares it. The mark
  // needs the tools namespace from the list of attributes.
  const without = [...unneeded, ...(tracksPlayers(settings) ? [] : onlyForTracking)].map(
    (name) => `    <uses-permission android:name="${name}" tools:node="remove" />`,
  );
  writeOwnPart(file, "permissions", "<!-- Permissions -->", without.join("\n"));
}

const metadata = (name: string, value: string) =>
  `        <meta-data android:name="${name}" android:${value.startsWith("@") ? "resource" : "value"}="${value}" />`;

/**
 * With autoVerify, Android asks the site whether it belongs to the app, and then opens its links
 * in the app without a choice.
 */
const linksTo = (site: string | undefined) =>
  site
    ? `            <intent-filter android:autoVerify="true">
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="https" android:host="${site}" />
            </intent-filter>`
    : "";
