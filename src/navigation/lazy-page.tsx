import { type ReactNode, useEffect, useState } from "react";
import type { RouteParameters } from "./route-path";
import type { Route } from "./route-utils";

type PageContent = (parameters: RouteParameters) => ReactNode;

/** A page whose code is fetched when it is first opened, for the route table. */
export function lazyPage(fetchContent: () => Promise<PageContent>): Pick<Route, "page" | "load"> {
  let content: PageContent | undefined;
  const fetch = async () => {
    content = await fetchContent();
  };
  const load = () => (content ? undefined : fetch());
  const page = (parameters: RouteParameters) =>
    content?.(parameters) ?? <Arriving load={load} show={() => content?.(parameters)} />;
  return { page, load };
}

interface ArrivingProps {
  load: () => Promise<void> | undefined;
  show: () => ReactNode;
}

/** The page that lies under all others opens before its code is there: until then the start picture shows. */
function Arriving({ load, show }: ArrivingProps) {
  const [loading] = useState(load);
  const [hasArrived, setArrived] = useState(!loading);
  useEffect(() => {
    void loading?.then(() => setArrived(true));
  }, [loading]);
  return hasArrived && show();
}
