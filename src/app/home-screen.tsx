import { useEffect } from "react";
import { Injector } from "../base/injector";
import { RouteUtils } from "../navigation/route-utils";

export function HomeScreen() {
  const routeUtils = Injector.provide(RouteUtils);
  useEffect(() => routeUtils.homeIsUp(), [routeUtils]);
  return (
    <button type="button" onClick={() => routeUtils.push("/endless")}>
      CLASSIC
    </button>
  );
}
