import { type ComponentType, useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";

/** `undefined` in builds without the testers' tools. */
export type LoadWidget<Props> = (() => Promise<ComponentType<Props>>) | undefined;

/** Loads the testers' tools for a running game, in debug mode only. Their code is in a layer above the games. */
export function useDebugWidget<Props>(load: LoadWidget<Props>): ComponentType<Props> | undefined {
  const { isDebug } = Injector.provide(SettingStore);
  const [Widget, setWidget] = useState<ComponentType<Props>>();
  useEffect(() => {
    if (isDebug) void load?.().then((loaded) => setWidget(() => loaded));
  }, [isDebug, load]);
  return isDebug ? Widget : undefined;
}
