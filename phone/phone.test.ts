import { execFile } from "node:child_process";
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { promisify } from "node:util";
import { DOMParser } from "@xmldom/xmldom";
import { parse } from "plist";
import sharp from "sharp";
import { beforeAll, expect, type TestContext, test } from "vitest";
import { installPackages } from "../scripts/setup.mjs";

const execute = promisify(execFile);

const notInClones = /^(node_modules|dist|android|ios|accounts|\..+)$/;

const deployment = {
  VITE_SERVER: "https://play.example",
  VITE_SHARE_SITE: "https://share.example",
  VITE_POLICY_SITE: "https://policies.example",
  // Packs of its own would take a while.
  VITE_PACKS: "https://packs.example",
  PHONE_ID: "org.example.blocks",
  PHONE_BUILD: "77",
};

const accounts = {
  VITE_ADS: "mediation",
  VITE_ADS_ANDROID_CONSENT_APP: "consent~1",
  VITE_ADS_IOS_CONSENT_APP: "consent~2",
  VITE_ATTRIBUTION_ANDROID_APP: "token",
  VITE_ATTRIBUTION_IOS_APP: "token",
  VITE_SOCIAL_APP_ID: "1234",
  VITE_SOCIAL_CLIENT_TOKEN: "secret",
};

const traces = /com\.(google\.firebase|facebook|adjust|applovin)|Firebase|FBSDK|AppLovin|Tracking/;

/** A clean clone, but for packages that are installed already. */
class Clone {
  private readonly folder = mkdtempSync(join(tmpdir(), "clone-"));

  constructor({ onTestFinished }: Pick<TestContext, "onTestFinished">) {
    onTestFinished(() => rmSync(this.folder, { recursive: true }));
    const filter = (path: string) => path === "." || !notInClones.test(basename(path));
    cpSync(".", this.folder, { recursive: true, filter });
    for (const packages of ["node_modules", "phone/node_modules"])
      symlinkSync(join(process.cwd(), packages), join(this.folder, packages));
  }

  /** Runs the command itself, which builds the game too. */
  async runCommand(platform: string, settings: Record<string, string>): Promise<void> {
    await this.run(settings, "scripts/phone.mjs", platform);
  }

  /** Makes the project around a page that is there already. */
  async makeProject(platform: string, settings: Record<string, string>): Promise<void> {
    const script = `
      import { importTypescript } from "./scripts/import-typescript.mjs";
      const { makeProject } = await importTypescript("phone/make-project.ts");
      await makeProject("${platform}", "public");
    `;
    cpSync(join(this.folder, "index.html"), join(this.folder, "public/index.html"));
    await this.run(settings, "--input-type=module", "--eval", script);
  }

  private async run(settings: Record<string, string>, ...parameters: string[]): Promise<void> {
    const env = { ...process.env, NODE_ENV: undefined, ...deployment, ...settings };
    const { stderr } = await execute(process.execPath, parameters, { cwd: this.folder, env });
    expect(stderr).toBe("");
  }

  read(file: string): string {
    return readFileSync(join(this.folder, file), "utf8");
  }

  /** As developers do by hand. */
  edit(file: string, old: string, now: string): void {
    writeFileSync(join(this.folder, file), this.read(file).replace(old, now));
  }

  addAccounts(): void {
    mkdirSync(join(this.folder, "accounts"));
    writeFileSync(join(this.folder, "accounts/google-services.json"), "{}");
    writeFileSync(join(this.folder, "accounts/GoogleService-Info.plist"), "<plist/>");
  }

  removeAccounts(): void {
    rmSync(join(this.folder, "accounts"), { recursive: true });
  }

  filesIn(folder: string): string[] {
    return readdirSync(join(this.folder, folder), { recursive: true, encoding: "utf8" });
  }

  /** The files of a project that speak of one of the services. The game's own aren't looked at. */
  filesWithServices(platform: string): string[] {
    return this.filesIn(platform)
      .filter((file) => /\.(gradle|xml|json|java|pro|swift|plist|pbxproj|podspec)$|Podfile$/.test(file))
      .filter((file) => !file.includes("public/") && traces.test(this.read(join(platform, file))));
  }

  async picture(file: string): Promise<string> {
    const { width, height, hasAlpha } = await sharp(join(this.folder, file)).metadata();
    return `${width}×${height}${hasAlpha ? " with holes" : ""}`;
  }
}

/** The attributes of all elements of a kind. */
function elementsOf(xml: string, tag: string): Record<string, string>[] {
  const document = new DOMParser().parseFromString(xml, "text/xml");
  return Array.from(document.getElementsByTagName(tag), ({ attributes }) =>
    Object.fromEntries(Array.from(attributes, ({ name, value }) => [name.replace("android:", ""), value])),
  );
}

/** What only browsers need. */
const forBrowsers = /\.(br|gz)$|service-worker/;

/** On a busy machine. */
const patience = 120_000;

beforeAll(() => installPackages("phone"), patience);

test.concurrent(
  "services come into the Android project with their settings, and what was changed by hand stays",
  async (context) => {
    const project = new Clone(context);
    const app = "android/app";
    const main = `${app}/src/main`;
    const elements = (tag: string) => elementsOf(project.read(`${main}/AndroidManifest.xml`), tag);

    await project.runCommand("android", {});
    expect(project.filesWithServices("android")).toEqual([]);
    expect(project.filesIn(`${main}/assets/public`).filter((file) => forBrowsers.test(file))).toEqual([]);
    expect(elements("uses-permission").filter((permission) => !permission["tools:node"])).toEqual([
      { name: "android.permission.INTERNET" },
    ]);
    expect(elements("activity")).toMatchObject([{ name: ".MainActivity", screenOrientation: "portrait" }]);

    project.edit(`${app}/build.gradle`, "buildTypes {", "signingConfigs { ours {} }\n    buildTypes {");
    project.addAccounts();
    await project.makeProject("android", accounts);
    const gradle = project.read(`${app}/build.gradle`);
    for (const line of ["signingConfigs { ours {} }", 'applicationId "org.example.blocks"', "versionCode 77"])
      expect(gradle).toContain(line);
    expect(project.filesIn(app)).toContain("google-services.json");
    expect(project.read(`${app}/capacitor.build.gradle`)).toMatch(
      /firebase-analytics.*firebase-crashlytics.*firebase-messaging.*facebook.*applovin.*adjust/s,
    );
    // Nothing is told before the game allows it.
    const metadata = Object.fromEntries(elements("meta-data").map(({ name, value }) => [name, value]));
    expect(metadata).toMatchObject({
      firebase_analytics_collection_enabled: "false",
      firebase_crashlytics_collection_enabled: "false",
      firebase_messaging_auto_init_enabled: "false",
      "com.facebook.sdk.ApplicationId": "fb1234",
      "com.facebook.sdk.AutoLogAppEventsEnabled": "false",
      "com.google.android.gms.ads.APPLICATION_ID": "consent~1",
    });
    expect(elements("data")).toEqual([{ scheme: "https", host: "share.example" }]);

    const picture = (name: string) => project.picture(`${main}/res/drawable-xxxhdpi/${name}.png`);
    expect(await picture("icon_emblem")).toBe("432×432 with holes");
    expect(await picture("splash")).toBe("1152×1152 with holes");
  },
  patience,
);

test.concurrent(
  "services leave the iOS project with their settings, and what was changed by hand stays",
  async (context) => {
    const project = new Clone(context);
    const app = "ios/App/App";
    const xcode = "ios/App/App.xcodeproj/project.pbxproj";
    const properties = (file: string) => parse(project.read(`${app}/${file}`));

    project.addAccounts();
    await project.makeProject("ios", accounts);
    expect(properties("Info.plist")).toMatchObject({
      FIREBASE_ANALYTICS_COLLECTION_ENABLED: false,
      FirebaseCrashlyticsCollectionEnabled: false,
      FirebaseMessagingAutoInitEnabled: false,
      FacebookAppID: "1234",
      FacebookAutoLogAppEventsEnabled: false,
      GADApplicationIdentifier: "consent~2",
      NSUserTrackingUsageDescription: expect.any(String),
      UISupportedInterfaceOrientations: ["UIInterfaceOrientationPortrait"],
      CFBundleLocalizations: expect.arrayContaining(["en", "pt-BR"]),
    });
    expect(properties("App.entitlements")).toEqual({
      "com.apple.developer.associated-domains": ["applinks:share.example"],
      "aps-environment": "development",
    });
    expect(project.read("ios/App/Podfile")).toMatch(
      /CordovaPlugins.*FirebaseMessaging.*FacebookAnalytics.*Tracking/s,
    );
    expect(project.read(xcode)).toMatch(/PRODUCT_BUNDLE_IDENTIFIER = org.example.blocks;/);
    expect(await project.picture(`${app}/Assets.xcassets/AppIcon.appiconset/icon.png`)).toBe("1024×1024");

    const before = project.read(xcode);
    project.edit(xcode, "CODE_SIGN_STYLE = Automatic;", "CODE_SIGN_STYLE = Manual;");
    project.removeAccounts();
    await project.makeProject("ios", {});
    expect(project.filesWithServices("ios")).toEqual([]);
    expect(project.read(xcode)).toContain("CODE_SIGN_STYLE = Manual;");
    expect(before).toContain("PushMessages.swift");
  },
  patience,
);
