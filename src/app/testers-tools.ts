import { toolPaths } from "../debug/tool-paths";
import { lazyPage } from "../navigation/lazy-page";
import { RoutePath } from "../navigation/route-path";
import type { Route } from "../navigation/route-utils";

/** A build whose deployment has no code for testers doesn't contain their tools. */
const load = import.meta.env.VITE_DEBUG_CODE ? () => import("../debug/tools") : undefined;

type Tools = typeof import("../debug/tools");

/** What testers can do to a running game. */
export const debugWidget = <Name extends keyof Tools>(name: Name) =>
  load && (async () => (await load())[name]);

const pages = {
  DebugPage: "/debug",
  RemoteConfigDebugPage: toolPaths.remoteConfig,
  TestCasualListPage: toolPaths.casualList,
  DeepLinkTestPage: toolPaths.deepLink,
  DifficultTestPage: toolPaths.difficult,
} as const;

/** Testers come to these by the tools' own page, and to that by their code: no link leads there. */
export const testersPages: readonly Route[] = load
  ? Object.entries(pages).map(([name, path]) => ({
      path: new RoutePath(path),
      ...lazyPage(async () => (await load())[name as keyof typeof pages]),
      acceptsLink: () => false,
    }))
  : [];
