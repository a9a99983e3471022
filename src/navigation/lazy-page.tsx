import { type ComponentType, type ReactNode, useEffect, useState } from "react";
import { pause, systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { retryDelay } from "../base/with-timeout";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import type { RouteParameters } from "./route-path";
import type { Route } from "./route-utils";

type PageContent = ComponentType<{ parameters: RouteParameters }>;

/** A page whose code is fetched when it is first opened, for the route table. */
export function lazyPage(fetchContent: () => Promise<PageContent>): Pick<Route, "page" | "load"> {
  let Content: PageContent | undefined;
  const fetch = async () => {
    Content = await fetchContent();
  };
  const load = () => (Content ? undefined : fetch());
  const page = (parameters: RouteParameters) => {
    const show = () => Content && <Content parameters={parameters} />;
    return show() ?? <LoadingPage load={load} show={show} />;
  };
  return { page, load };
}

interface LoadingPageProps {
  load: () => Promise<void> | undefined;
  show: () => ReactNode;
}

/**
 * Only the app's first page opens before its code has loaded: until then, the player sees the start picture. Without a
 * network, it tries again and again.
 */
function LoadingPage({ load, show }: LoadingPageProps) {
  const [loading] = useState(load);
  const [isLoaded, setLoaded] = useState(!loading);
  useEffect(() => {
    const wait = async (loading: Promise<void> | undefined): Promise<void> => {
      try {
        await loading;
        setLoaded(true);
      } catch (error) {
        Injector.provide(CrashlyticsUtils).recordError(error, "The first page couldn't be loaded");
        await pause(systemClock, retryDelay);
        await wait(load());
      }
    };
    void wait(loading);
  }, [loading, load]);
  return isLoaded && show();
}
