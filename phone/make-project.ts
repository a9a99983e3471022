import { spawnSync } from "node:child_process";
import { existsSync, writeFileSync } from "node:fs";
import * as android from "./android";
import * as ios from "./ios";
import { oldestWebView, oldWebViewPage } from "./old-web-view";
import { services, servicesOf } from "./services";
import { type PhoneSettings, type Platform, readSettings } from "./settings";

/** What the game itself asks phones for. */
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
  /** Where it is, and what opens it. */
  readonly place: string;
  clearTemplate(): void;
  /** Makes the project what the settings say. What developers have changed in it stays. */
  setUp(settings: PhoneSettings): Promise<void>;
  /** What is left to do when the game is in it. */
  finish?(): void;
}

const projects: Record<Platform, Project> = { android, ios };

/** Makes a phone's project for a built game, or brings that into the one that is there. */
export async function makeProject(platform: Platform, game: string): Promise<void> {
  const settings = readSettings(platform);
  const project = projects[platform];
  const writeConfig = (webDir: string) =>
    writeFileSync("capacitor.config.json", JSON.stringify({ webDir, ...wrapperOf(settings) }, null, 2));
  if (!existsSync(platform)) {
    // With the game, the program would already fetch plugins, before all of them are chosen.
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

/** What surrounds the game on a phone. */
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
    // Whoever has the game before them sees no messages over it.
    ...(services.cloud.isOn(settings) && { FirebaseMessaging: { presentationOptions: [] } }),
    LocalNotifications: { smallIcon: "notification" },
    // The game takes it away sooner. It fades, since the page needs a moment to be painted below.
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
  if (status !== 0) throw new Error(stdout ?? "The project couldn't be made");
}
