import { spawnSync } from "node:child_process";
import { existsSync, writeFileSync } from "node:fs";
import * as android from "./android";
import * as ios from "./ios";
import { oldestWebView, oldWebViewPage } from "./old-web-view";
import { services, servicesOf } from "./services";
import { type PhoneSettings, type Platform, readSettings } from "./settings";

/** Plugins that the game itself needs. */
const plugins = [
  "@aparajita/capacitor-secure-storage",
  "@capacitor-community/in-app-review",
  "@capacitor/app",
  "@capacitor/browser",
  "@capacitor/device",
  "@capacitor/filesystem",
  "@capacitor/haptics",
  "@capacitor/local-notifications",
  "@capacitor/network",
  "@capacitor/preferences",
  "@capacitor/share",
  "@capacitor/splash-screen",
];

interface Project {
  /** The project's folder, and how to open it. */
  readonly place: string;
  clearTemplate(): void;
  /** Applies the settings to the project, and keeps developers' own changes. */
  setUp(settings: PhoneSettings): Promise<void>;
  /** Runs after the game has been copied into the project. */
  finish?(): void;
}

const projects: Record<Platform, Project> = { android, ios };

/** Creates a phone project for a built game, or updates the existing one. */
export async function makeProject(platform: Platform, game: string): Promise<void> {
  const settings = readSettings(platform);
  const project = projects[platform];
  const writeConfig = (webDir: string) =>
    writeFileSync("capacitor.config.json", JSON.stringify({ webDir, ...wrapperOf(settings) }, null, 2));
  if (!existsSync(platform)) {
    // With a game in that folder, this command would install plugins before all of them are chosen.
    writeConfig("no-game-yet");
    runCapacitor("pipe", "add", platform, "--packagemanager", "CocoaPods");
    project.clearTemplate();
  }
  writeConfig(game);
  await project.setUp(settings);
  runCapacitor("inherit", "sync", platform);
  project.finish?.();
  console.log(`Version ${settings.version} (${settings.build}) is in ${project.place}`);
}

/** The configuration of the app around the game. */
const wrapperOf = (settings: PhoneSettings) => ({
  appId: settings.id,
  appName: settings.name,
  backgroundColor: settings.background,
  ...(settings.platform === "android" && {
    android: { minWebViewVersion: oldestWebView },
    server: { errorPath: oldWebViewPage },
  }),
  includePlugins: [...plugins, ...servicesOf(settings).flatMap((service) => service.plugins)],
  plugins: {
    // Push messages don't appear over the game.
    ...(services.cloud.isOn(settings) && { FirebaseMessaging: { presentationOptions: [] } }),
    LocalNotifications: { smallIcon: "notification" },
    // The game hides it earlier. It fades out, since the page below takes a moment to appear.
    SplashScreen: { launchShowDuration: 5000, launchFadeOutDuration: 200 },
    SystemBars: { hidden: true, style: "DARK", initialViewportFitValueHint: "cover" },
  },
});

function runCapacitor(output: "inherit" | "pipe", ...parameters: string[]): void {
  const { status, stdout } = spawnSync(process.execPath, ["phone/capacitor.cjs", ...parameters], {
    stdio: ["ignore", output, "inherit"],
    encoding: "utf8",
    env: { ...process.env, CAP_TELEMETRY_DISABLED: "1" },
  });
  if (status !== 0) throw new Error(stdout ?? "The project couldn't be created");
}
