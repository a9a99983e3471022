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
 * A dialog keeps the address of the page that it lies on. A page that refuses to close has an entry to spare: a second
 * press may come before the browser is back from the first one.
 */
function addressesOf(routes: RouteStore): string[] {
  let address = "/";
  return routes.stack.flatMap(({ isDialog, request }) => {
    if (!isDialog) address = request.name;
    return !isDialog && request.mayPop ? [address, address] : address;
  });
}
