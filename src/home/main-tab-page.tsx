/*
 * Switches between home's tabs without showing a half-loaded page. A tap highlights the tab at
 * once, then loads its component and mounts it as the next page, inert beside the shown one. Once
 * its content has loaded, it becomes the shown page and the old one unmounts. Each late step first
 * checks that its tab is still the one last asked for.
 */
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from "react";
import { Injector } from "../base/injector";
import { RouteStore } from "../navigation/route-store";
import { untilLoaded } from "../navigation/until-loaded";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { homeColours } from "../skins/app-colours";
import { HomePanel } from "./home-panel";
import { gameTab, type HomeParts, type HomeTab, type TabPageProps } from "./home-parts";
import { MainTabBar } from "./main-tab-bar";
import "./main-tab-page.css";

/**
 * Without a Page, the tab shows the home panel.
 */
interface TabPage {
  readonly tab: HomeTab;
  readonly Page?: ComponentType<TabPageProps> | undefined;
}

/** The chosen tab's page above the bar. Leaving a page unmounts it. */
export function MainTabPage({ parts }: { parts: HomeParts }) {
  // Runs ahead of the shown page: the bar highlights this tab while its page is still loading.
  const [selected, setSelected] = useState(gameTab);
  const [shown, setShown] = useState<TabPage>({ tab: gameTab });
  /** Replaces the shown page once it is completely visible. */
  const [next, setNext] = useState<TabPage>();
  // A ref, because callbacks from earlier renders must see the latest choice, where state would
  // give them the value of their own render.
  const asked = useRef(gameTab);
  const select = async (tab: HomeTab) => {
    asked.current = tab;
    setSelected(tab);
    // The player may have chosen another tab by then.
    const show = (Page?: TabPage["Page"]) => asked.current === tab && setNext({ tab, Page });
    try {
      if (tab.load) await Injector.provide(RouteStore).openWhenReady(tab.load(), show);
      else show();
    } catch (error) {
      // The old page is still visible after a failure, so the highlight returns to its tab, unless
      // the player has already chosen another.
      Injector.provide(CrashlyticsUtils).recordError(
        error,
        `The page of the tab ${tab.icon} couldn't be loaded`,
      );
      if (asked.current === tab) setSelected(shown.tab);
    }
  };
  // From games to shop this goes from [game] to [game, shop] to [shop]. The icon as key lets the
  // shop page keep its state in the last step. Choosing the shown tab again drops a page that was
  // still loading.
  const pages = next && next.tab !== shown.tab ? [shown, next] : [shown];
  return (
    <div className="main-tabs" style={homeColours}>
      <main className="main-tabs-page">
        {pages.map((page) => (
          <TabView
            key={page.tab.icon}
            page={page}
            isLoading={page !== shown}
            onLoad={() => asked.current === page.tab && setShown(page)}
          >
            {page.Page ? <page.Page onBack={() => void select(gameTab)} /> : <HomePanel parts={parts} />}
          </TabView>
        ))}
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

interface TabViewProps {
  page: TabPage;
  isLoading: boolean;
  onLoad: () => void;
  children: ReactNode;
}

function TabView({ page, isLoading, onLoad, children }: TabViewProps) {
  const element = useRef<HTMLDivElement>(null);
  // A player who has changed to another tab meanwhile may come back to this one.
  useEffect(() => {
    // Each choice creates a new page object, so coming back to a tab that is still loading runs
    // this again. The earlier onLoad may have been ignored because another tab was asked for then.
    if (element.current) void untilLoaded(element.current).then(onLoad);
  }, [page]);
  return (
    <div ref={element} data-phase={isLoading ? "loading" : undefined} inert={isLoading}>
      {children}
    </div>
  );
}
