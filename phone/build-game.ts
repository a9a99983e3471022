import { writeFileSync } from "node:fs";
import { build, loadConfigFromFile, type Plugin } from "vite";
import { drawOldWebViewPage, oldWebViewPage } from "./old-web-view";
import type { PhoneSettings } from "./settings";

/** Plugins for files that are downloaded. An app contains all its files. */
const forBrowsers = new Set(["offline", "compressed", "atomic-build"]);

/** Hides the phone's splash screen when the page shows the same picture. */
const startPicture: Plugin = {
  name: "start-picture",
  transformIndexHtml: {
    order: "pre",
    handler: () => [
      { tag: "script", attrs: { type: "module", src: "/phone/start-picture.ts" }, injectTo: "body-prepend" },
    ],
  },
};

/** Builds the game as for browsers, without what only they need, and with the picture packs unless a site serves them. */
export async function buildGame(folder: string, settings: PhoneSettings): Promise<void> {
  const { platform, env, accountFile } = settings;
  // Phones read the cloud services' settings from their own file.
  process.env.VITE_FIREBASE = accountFile ? "phone" : "";
  const { config } = (await loadConfigFromFile({ command: "build", mode: "production" })) ?? {};
  const plugins = (config?.plugins ?? []) as Plugin[];
  const isLeftOut = (name: string) => forBrowsers.has(name) || (name === "content-packs" && env.VITE_PACKS);
  await build({
    ...config,
    configFile: false,
    logLevel: "warn",
    plugins: [startPicture, ...plugins.filter(({ name }) => !isLeftOut(name))],
    build: { ...config?.build, outDir: folder, emptyOutDir: true },
  });
  if (platform === "android") writeFileSync(`${folder}/${oldWebViewPage}`, drawOldWebViewPage(settings));
}
