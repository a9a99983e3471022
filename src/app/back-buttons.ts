import { App as PhoneApp } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { autorun } from "mobx";
import { systemClock } from "../base/clock";
import { BrowserHistory } from "../device/browser-history";
import type { RouteStore } from "../navigation/route-store";
import { backKey } from "./back-key";

/** The browser's back button and the phone's back key close the top route, unless it refuses. */
export function followBackButtons(routes: RouteStore): void {
  const history = new BrowserHistory(window, () => routes.popIfAllowed());
  autorun(() => history.follow(addressesOf(routes)));
  if (Capacitor.getPlatform() !== "android") return;
  void PhoneApp.addListener(
    "backButton",
    backKey(routes, systemClock, () => void PhoneApp.minimizeApp()),
  );
}

/**
 * A dialog has the address of the page below it. A page that may refuse to close has two history entries, because the
 * player may press again before the first one is restored.
 */
function addressesOf(routes: RouteStore): string[] {
  let address = "/";
  return routes.stack.flatMap(({ isDialog, request }) => {
    if (!isDialog) address = request.name;
    return !isDialog && request.mayPop ? [address, address] : address;
  });
}
