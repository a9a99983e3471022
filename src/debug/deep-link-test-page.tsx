import { Capacitor } from "@capacitor/core";
import { deployment } from "../device/deployment";
import { DebugList } from "./debug-list";

const pathList = ["/home", "/settings"];

/** A phone's app has no site of its own. */
const ownSite = Capacitor.isNativePlatform() ? "" : location.origin;

/** Links into the app. The phone opens them as if they came from another one. */
export const DeepLinkTestPage = () => (
  <DebugList title="DeepLink Test">
    {[ownSite, deployment.shareSite]
      .filter(Boolean)
      .flatMap((site) => pathList.map((path) => site + path))
      .map((link) => (
        <a key={link} className="debug-tile" href={link} target="_blank" rel="noreferrer">
          <span>{link}</span>
        </a>
      ))}
  </DebugList>
);
