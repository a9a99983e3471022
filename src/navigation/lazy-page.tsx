import { type ComponentType, type ReactNode, useEffect, useState } from "react";
import { pause, systemClock } from "../base/clock";
import { nextTry } from "../base/in-time";
import { Injector } from "../base/injector";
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
    return show() ?? <Arriving load={load} show={show} />;
  };
  return { page, load };
}

interface ArrivingProps {
  load: () => Promise<void> | undefined;
  show: () => ReactNode;
}

/**
 * The page that lies under all others opens before its code is there: until then the start picture shows. A phone
 * without a network at that moment may have one soon.
 */
function Arriving({ load, show }: ArrivingProps) {
  const [loading] = useState(load);
  const [hasArrived, setArrived] = useState(!loading);
  useEffect(() => {
    const wait = async (loading: Promise<void> | undefined): Promise<void> => {
      try {
        await loading;
        setArrived(true);
      } catch (error) {
        Injector.provide(CrashlyticsUtils).recordError(error, "The first page couldn't be loaded");
        await pause(systemClock, nextTry);
        await wait(load());
      }
    };
    void wait(loading);
  }, [loading, load]);
  return hasArrived && show();
}
