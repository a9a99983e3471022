import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { isPolicyPage } from "./policy-pages";
import "./h5-page.css";

/** A page of the policy site. Its scripts run on their own: they reach nothing of the app and can't lead it away. */
export const H5Page = ({ title, url }: { title: string; url: string }) => (
  <main className="h5">
    <BlockAppBar title={title} leading={<BackBtnV2 />} />
    {isPolicyPage(url) && (
      <iframe title={title} src={url} sandbox="allow-scripts" referrerPolicy="no-referrer" />
    )}
  </main>
);
