import { type ComponentType, useEffect, useRef, useState } from "react";
import { Injector } from "../base/injector";
import { arrivalOf } from "../navigation/arrival";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { HomePanel } from "./home-panel";
import { gameTab, type HomeParts, type HomeTab } from "./home-parts";
import { MainTabBar } from "./main-tab-bar";
import "./main-tab-page.css";

interface TabPage {
  readonly tab: HomeTab;
  readonly Page?: ComponentType | undefined;
}

/** The chosen tab's page above the bar; one that is left is built anew when the player comes back to it. */
export function MainTabPage({ parts }: { parts: HomeParts }) {
  const [selected, setSelected] = useState(gameTab);
  const [shown, setShown] = useState<TabPage>({ tab: gameTab });
  /** It takes the shown one's place when all of it can be seen. */
  const [next, setNext] = useState<TabPage>();
  const nextElement = useRef<HTMLDivElement>(null);
  const asked = useRef(gameTab);
  const select = async (tab: HomeTab) => {
    asked.current = tab;
    setSelected(tab);
    try {
      const Page = await tab.load?.();
      // An impatient player may be elsewhere by now.
      if (asked.current === tab) setNext(tab === shown.tab ? undefined : { tab, Page });
    } catch (error) {
      Injector.provide(CrashlyticsUtils).recordError(error, `The page of the tab ${tab.icon} didn't come`);
      if (asked.current === tab) setSelected(shown.tab);
    }
  };
  useEffect(() => {
    if (!next || !nextElement.current) return;
    let isWanted = true;
    void arrivalOf(nextElement.current).then(() => {
      if (!isWanted) return;
      setShown(next);
      setNext(undefined);
    });
    return () => {
      isWanted = false;
    };
  }, [next]);
  return (
    <div className="main-tabs">
      <main className="main-tabs-page">
        {[shown, next].map(
          (page) =>
            page && (
              <div
                key={page.tab.icon}
                ref={page === next ? nextElement : undefined}
                data-arriving={page === next || undefined}
                inert={page === next}
              >
                {page.Page ? <page.Page /> : <HomePanel parts={parts} />}
              </div>
            ),
        )}
      </main>
      {parts.tabs.length > 1 && (
        <MainTabBar tabs={parts.tabs} selected={selected} onSelect={(tab) => void select(tab)} />
      )}
      {parts.overlays.map((Overlay, index) => (
        <Overlay key={index} />
      ))}
    </div>
  );
}
