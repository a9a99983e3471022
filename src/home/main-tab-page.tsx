import { type ComponentType, useRef, useState } from "react";
import { Injector } from "../base/injector";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { HomePanel } from "./home-panel";
import { gameTab, type HomeParts, type HomeTab } from "./home-parts";
import { MainTabBar } from "./main-tab-bar";
import "./main-tab-page.css";

/** The chosen tab's page above the bar; one that is left is built anew when the player comes back to it. */
export function MainTabPage({ parts }: { parts: HomeParts }) {
  const [selected, setSelected] = useState(gameTab);
  const [shown, setShown] = useState<{ tab: HomeTab; Page?: ComponentType }>({ tab: gameTab });
  const asked = useRef(gameTab);
  const select = async (tab: HomeTab) => {
    asked.current = tab;
    setSelected(tab);
    try {
      const Page = await tab.load?.();
      // An impatient player may be elsewhere by now.
      if (asked.current === tab) setShown({ tab, Page });
    } catch (error) {
      Injector.provide(CrashlyticsUtils).recordError(error, `The page of the tab ${tab.icon} didn't come`);
      if (asked.current === tab) setSelected(shown.tab);
    }
  };
  return (
    <div className="main-tabs">
      <main className="main-tabs-page">{shown.Page ? <shown.Page /> : <HomePanel parts={parts} />}</main>
      {parts.tabs.length > 1 && (
        <MainTabBar tabs={parts.tabs} selected={selected} onSelect={(tab) => void select(tab)} />
      )}
      {parts.overlays.map((Overlay, index) => (
        <Overlay key={index} />
      ))}
    </div>
  );
}
