import { edit, writeOwnPart } from "./edit";
import { type Service, seesPlayers } from "./services";
import { linkedSite, type PhoneSettings } from "./settings";

const file = "android/app/src/main/AndroidManifest.xml";

/** By the tag that has them. */
const attributes = [
  ["manifest", "xmlns:tools", "http://schemas.android.com/tools"],
  ["application", "android:dataExtractionRules", "@xml/backup"],
  ["application", "android:fullBackupContent", "@xml/old_backup"],
  ["activity", "android:screenOrientation", "portrait"],
] as const;

const unneeded = {
  always: ["android.permission.SCHEDULE_EXACT_ALARM"],
  /** The cloud services bring them along. */
  withoutTracking: [
    "android.permission.ACCESS_ADSERVICES_AD_ID",
    "android.permission.ACCESS_ADSERVICES_ATTRIBUTION",
    "com.google.android.gms.permission.AD_ID",
  ],
};

const removed = (tag: string, name: string) => `<${tag} android:name="${name}" tools:node="remove" />`;

export function setManifest(settings: PhoneSettings, services: readonly Service[]): void {
  edit(file, (text) =>
    attributes.reduce((changed, [tag, name, value]) => {
      const attribute = `${name}="${value}"`;
      const old = new RegExp(`${name}=".*?"`);
      return old.test(changed)
        ? changed.replace(old, attribute)
        : changed.replace(`<${tag}`, `<${tag} ${attribute}`);
    }, text),
  );
  writeOwnPart(file, "links", "</intent-filter>", linksTo(linkedSite(settings)));
  const entries = services.flatMap(({ metadata }) => Object.entries(metadata?.(settings) ?? {}));
  const starters = services.flatMap(({ starters = [] }) => starters);
  const lines = [
    ...entries.flatMap(([name, value]) => (value === undefined ? [] : [metadata(name, `${value}`)])),
    ...starters.map((name) => `        ${removed("provider", name)}`),
  ];
  writeOwnPart(file, "services", "</activity>", lines.join("\n"));
  const permissions = [...unneeded.always, ...(seesPlayers(settings) ? [] : unneeded.withoutTracking)];
  const without = permissions.map((name) => `    ${removed("uses-permission", name)}`);
  writeOwnPart(file, "permissions that plugins ask for in vain", "<!-- Permissions -->", without.join("\n"));
}

const metadata = (name: string, value: string) =>
  `        <meta-data android:name="${name}" android:${value.startsWith("@") ? "resource" : "value"}="${value}" />`;

const linksTo = (site: string | undefined) =>
  site
    ? `            <intent-filter android:autoVerify="true">
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="https" android:host="${site}" />
            </intent-filter>`
    : "";
