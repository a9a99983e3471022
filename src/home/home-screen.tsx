/*
 * Logs the "home" event when it mounts, not on later renders, and passes the parts on unchanged to
 * the tab page.
 */
import { useEffect } from "react";
import { Injector } from "../base/injector";
import { AnalyticsUtil } from "../reporting/analytics-util";
import type { HomeParts } from "./home-parts";
import { MainTabPage } from "./main-tab-page";

/** The page that all others lie on. */
export function HomeScreen({ parts }: { parts: HomeParts }) {
  useEffect(() => Injector.provide(AnalyticsUtil).logEvent("home"), []);
  return <MainTabPage parts={parts} />;
}
