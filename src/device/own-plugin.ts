import { registerPlugin } from "@capacitor/core";

type PluginMethods<T> = Record<keyof T, (...parameters: never[]) => Promise<unknown>>;

/** A native plugin of our own. A phone whose app lacks the native side is served by the browser's side. */
export const ownPlugin = <T extends PluginMethods<T>>(name: string, browserSide: T): T =>
  registerPlugin<T>(name, { web: browserSide, android: browserSide, ios: browserSide });
