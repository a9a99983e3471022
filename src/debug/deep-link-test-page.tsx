import { deployment } from "../device/deployment";
import { DebugList } from "./debug-list";

const pathList = ["/home", "/settings"];

/** Links into the app. The phone opens them as if they came from another one. */
export const DeepLinkTestPage = () => (
  <DebugList title="DeepLink Test">
    {[location.origin, deployment.shareSite]
      .filter(Boolean)
      .flatMap((site) => pathList.map((path) => site + path))
      .map((link) => (
        <a key={link} className="debug-tile" href={link} target="_blank" rel="noreferrer">
          <span>{link}</span>
        </a>
      ))}
  </DebugList>
);
