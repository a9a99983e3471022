/*
 * Draws one button per tab and reports taps. It keeps no selection of its own: the parent passes
 * the selected tab in and has to update it in onSelect, or the highlight stays where it was.
 */
import { observer } from "mobx-react-lite";
import { addressOf } from "../base/address-of";
import { chooseByArrowKey } from "../kit/choose-by-arrow-key";
import { FitText } from "../kit/fit-text";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import type { HomeTab } from "./home-parts";
import "./main-tab-bar.css";

interface MainTabBarProps {
  /**
   * Icons serve as React keys and as part of the picture's path, so no two tabs may share one.
   */
  tabs: readonly HomeTab[];
  /**
   * Compared by identity, so it must be the very object from the list, not a copy.
   */
  selected: HomeTab;
  onSelect: (tab: HomeTab) => void;
}

/** The bar for home's tabs. The chosen tab's picture extends above it. */
export const MainTabBar = observer(({ tabs, selected, onSelect }: MainTabBarProps) => (
  <div className="main-tab-bar" role="tablist" onKeyDown={chooseByArrowKey}>
    {tabs.map((tab) => (
      <TapEffectBtn
        key={tab.icon}
        role="tab"
        aria-selected={tab === selected}
        className="main-tab"
        scale={0.96}
        onTap={() => onSelect(tab)}
      >
        <img
          src={addressOf(`assets/images/main/ic_main_tab_${tab.icon}.webp`)}
          alt=""
          className="main-tab-icon"
        />
        {/* There is no space for a second line. */}
        <FitText className="main-tab-label" smallest={7}>
          {tab.label()}
        </FitText>
      </TapEffectBtn>
    ))}
  </div>
));
