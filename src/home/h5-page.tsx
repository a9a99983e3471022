import { observer } from "mobx-react-lite";
import { useEffect, useLayoutEffect, useState } from "react";
import { coverFrameEntries, expectFrameEntries } from "../device/browser-history";
import { LauncherUtils } from "../device/launcher-utils";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { useIsInFront } from "../navigation/navigator-view";
import { Log } from "../reporting/log";
import { S } from "../texts/s";
import { isPolicyPage } from "./policy-pages";
import "./h5-page.css";

const tag = "Web";

/** A page of the policy site. Its scripts are sandboxed: they can neither access the app nor navigate it. */
export const H5Page = ({ title, url }: { title: string; url: string }) => (
  <main className="h5">
    <BlockAppBar title={title} leading={<BackBtnV2 />} />
    {isPolicyPage(url) && <PolicyFrame title={title} url={url} />}
  </main>
);

/** Waits for a network, or browsers would show their error page. Links to other sites open in the browser. */
const PolicyFrame = observer(({ title, url }: { title: string; url: string }) => {
  const [canLoad, setCanLoad] = useState(navigator.onLine);
  const [refusals, setRefusals] = useState(0);
  useEffect(() => {
    const load = () => setCanLoad(true);
    window.addEventListener("online", load);
    return () => window.removeEventListener("online", load);
  }, []);
  const isInFront = useIsInFront();
  // When the frame navigates by itself, that isn't a step through the app. Still, it can't be kept out of the
  // browser's history: even links within a page and refused links add entries.
  useLayoutEffect(() => {
    if (!isInFront) return;
    expectFrameEntries(window);
    let { length } = window.history;
    const look = setInterval(() => {
      if (window.history.length === length) return;
      coverFrameEntries(window);
      length = window.history.length;
    }, 100);
    return () => clearInterval(look);
  }, [isInFront]);
  useEffect(() => {
    // A link that doesn't open its own window is blocked by the page's security policy, and leaves an empty frame.
    const leadOut = ({ effectiveDirective, blockedURI }: SecurityPolicyViolationEvent) => {
      if (effectiveDirective !== "frame-src" || !navigator.userActivation?.isActive) return;
      setRefusals((count) => count + 1);
      Log.d(`blocking navigation to ${blockedURI}`, tag);
      if (blockedURI.startsWith("http")) void LauncherUtils.launchURL(blockedURI, false);
    };
    document.addEventListener("securitypolicyviolation", leadOut);
    return () => document.removeEventListener("securitypolicyviolation", leadOut);
  }, []);
  return canLoad ? (
    <iframe
      key={refusals}
      title={title}
      src={url}
      onLoad={() => Log.d(`Page finished loading: ${url}`, tag)}
      sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
      referrerPolicy="no-referrer"
    />
  ) : (
    <p>{S.load_failed_network}</p>
  );
});
