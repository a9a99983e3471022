import { Injector } from "../base/injector";
import { FitText } from "../kit/fit-text";
import { ChevronIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { isPolicyPage } from "./policy-pages";
import "./h5-page.css";

/** A page of the policy site. Its scripts run on their own: they reach nothing of the app and can't lead it away. */
export const H5Page = ({ title, url }: { title: string; url: string }) => (
  <main className="h5">
    <header>
      <TapEffectBtn aria-label={S.load_failed_back} onTap={() => Injector.provide(RouteUtils).pop()}>
        <span className="h5-back">
          <ChevronIcon />
        </span>
      </TapEffectBtn>
      <h1>
        <FitText>{title}</FitText>
      </h1>
    </header>
    {isPolicyPage(url) && (
      <iframe title={title} src={url} sandbox="allow-scripts" referrerPolicy="no-referrer" />
    )}
  </main>
);
