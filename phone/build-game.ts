import { writeFileSync } from "node:fs";
import { build, loadConfigFromFile, type Plugin } from "vite";
import { drawOldWebViewPage, oldWebViewPage } from "./old-web-view";
import type { PhoneSettings } from "./settings";

/** What browsers need for their way over the network. A phone's app has all its files with it. */
const forBrowsers = new Set(["offline", "packed", "at-once"]);

/** Takes the phone's start picture away. */
const startPicture: Plugin = {
  name: "start-picture",
  transformIndexHtml: {
    order: "pre",
    handler: () => [
      { tag: "script", attrs: { type: "module", src: "/phone/start-picture.ts" }, injectTo: "body-prepend" },
    ],
  },
};

/** Builds the game as browsers get it, but for what only they need, and with packs unless a site has them. */
export async function buildGame(folder: string, settings: PhoneSettings): Promise<void> {
  const { platform, env, accountFile } = settings;
  // What browsers need to know of the cloud services, phones read out of their file.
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
