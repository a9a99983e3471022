import { lazyPage } from "../navigation/lazy-page";
import { routePaths } from "../navigation/route-paths";
import type { Route } from "../navigation/route-utils";

/** A build whose deployment has no code for testers doesn't contain their tools. */
const load = import.meta.env.VITE_DEBUG_CODE ? () => import("../debug/tools") : undefined;

type Tools = typeof import("../debug/tools");

/** What testers can do to a running game. */
export const debugWidget = <Name extends keyof Tools>(name: Name) =>
  load && (async () => (await load())[name]);

const pages = [
  [routePaths.debug, "DebugPage"],
  [routePaths.debugRemoteConfig, "RemoteConfigDebugPage"],
  [routePaths.testCasualList, "TestCasualListPage"],
  [routePaths.testDeepLink, "DeepLinkTestPage"],
  [routePaths.testDifficult, "DifficultTestPage"],
] as const;

/** Testers come to these by the tools' own page, and to that by their code: no link leads there. */
export const testersPages: readonly Route[] = load
  ? pages.map(([path, name]) => ({
      path,
      ...lazyPage(async () => (await load())[name]),
      acceptsLink: () => false,
    }))
  : [];
