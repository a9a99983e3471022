import { type ComponentType, useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";

/** Absent in builds without the testers' tools. */
export type LoadWidget<Props> = (() => Promise<ComponentType<Props>>) | undefined;

/** What testers can do to a running game. Its code stands above the games, and comes only in debug mode. */
export function useDebugWidget<Props>(load: LoadWidget<Props>): ComponentType<Props> | undefined {
  const { isDebug } = Injector.provide(SettingStore);
  const [Widget, setWidget] = useState<ComponentType<Props>>();
  useEffect(() => {
    if (isDebug) void load?.().then((loaded) => setWidget(() => loaded));
  }, [isDebug, load]);
  return isDebug ? Widget : undefined;
}
