import { useEffect, useState } from "react";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { S } from "../texts/s";
import { isPolicyPage } from "./policy-pages";
import "./h5-page.css";

/** A page of the policy site. Its scripts run on their own: they reach nothing of the app and can't lead it away. */
export const H5Page = ({ title, url }: { title: string; url: string }) => (
  <main className="h5">
    <BlockAppBar title={title} leading={<BackBtnV2 />} />
    {isPolicyPage(url) && <PolicyFrame title={title} url={url} />}
  </main>
);

/** Without a network, browsers would put a page of their own there. */
function PolicyFrame({ title, url }: { title: string; url: string }) {
  const [canLoad, setCanLoad] = useState(navigator.onLine);
  useEffect(() => {
    const load = () => setCanLoad(true);
    window.addEventListener("online", load);
    return () => window.removeEventListener("online", load);
  }, []);
  return canLoad ? (
    <iframe title={title} src={url} sandbox="allow-scripts" referrerPolicy="no-referrer" />
  ) : (
    <p>{S.load_failed_network}</p>
  );
}
