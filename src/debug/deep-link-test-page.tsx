import { Capacitor } from "@capacitor/core";
import { deployment } from "../device/deployment";
import { DebugList } from "./debug-list";

const pathList = ["/home", "/settings"];

const shareSite = deployment.shareSite || location.origin;
/** A phone's app has no site of its own. */
const sites = [Capacitor.isNativePlatform() ? shareSite : location.origin, shareSite];

/** Links into the app. The phone opens them as if they came from another app. */
export const DeepLinkTestPage = () => (
  <DebugList title="DeepLink Test">
    {sites
      .flatMap((site) => pathList.map((path) => site + path))
      .map((link, index) => (
        <a key={index} className="debug-tile" href={link} target="_blank" rel="noreferrer">
          <span>{link}</span>
        </a>
      ))}
  </DebugList>
);
