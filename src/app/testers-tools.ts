import { toolPaths } from "../debug/tool-paths";
import { lazyPage } from "../navigation/lazy-page";
import { RoutePath } from "../navigation/route-path";
import type { Route } from "../navigation/route-utils";

/** Builds without a testers' code don't contain the tools. */
const load = import.meta.env.VITE_DEBUG_CODE ? () => import("../debug/tools") : undefined;

type Tools = typeof import("../debug/tools");

/** Loads a panel with which testers can change a running game. */
export const debugWidget = <Name extends keyof Tools>(name: Name) =>
  load && (async () => (await load())[name]);

const pages = {
  DebugPage: "/debug",
  RemoteConfigDebugPage: toolPaths.remoteConfig,
  TestCasualListPage: toolPaths.casualList,
  DeepLinkTestPage: toolPaths.deepLink,
  DifficultTestPage: toolPaths.difficult,
} as const;

/** Only reachable with the testers' code, never through a link. */
export const testersPages: readonly Route[] = load
  ? Object.entries(pages).map(([name, path]) => ({
      path: new RoutePath(path),
      ...lazyPage(async () => (await load())[name as keyof typeof pages]),
      acceptsLink: () => false,
    }))
  : [];
