import { observer } from "mobx-react-lite";
import { chooseByArrowKey } from "../kit/choose-by-arrow-key";
import { FitText } from "../kit/fit-text";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { S } from "../texts/s";
import type { RankingCategory, RankingType } from "./leaderboard-service";
import type { LeaderboardStore } from "./leaderboard-store";
import "./ranking-tabs.css";

const types: readonly RankingType[] = ["local", "world"];
const categories: readonly RankingCategory[] = ["week", "month", "all"];

interface RankingTabsProps {
  boards: LeaderboardStore;
  /** Two letters, or empty. */
  country: string;
}

/** Chooses the region and the period. The chosen tab and the panel below look like one piece. */
export const RankingTabs = observer(({ boards, country }: RankingTabsProps) => {
  const titles = { local: countryTitle(country) ?? S.ranking_country_title, world: S.ranking_global_title };
  const periods = { week: S.ranking_week, month: S.ranking_month, all: S.ranking_all };
  return (
    <div className="ranking-head">
      <div className="ranking-tabs" role="tablist" onKeyDown={chooseByArrowKey}>
        {types.map((type) => {
          const isSelected = type === boards.rankingType;
          return (
            <TapEffectBtn
              key={type}
              role="tab"
              aria-selected={isSelected}
              className="ranking-tab"
              scale={isSelected ? 1 : 0.95}
              onTap={() => boards.switchType(type)}
            >
              <span className="ranking-tab-title">{titles[type]}</span>
            </TapEffectBtn>
          );
        })}
      </div>
      <div
        className="ranking-panel"
        data-type={boards.rankingType}
        role="radiogroup"
        onKeyDown={chooseByArrowKey}
      >
        {categories.map((category) => (
          <TapEffectBtn
            key={category}
            role="radio"
            aria-checked={category === boards.rankingCategory}
            className="ranking-period"
            onTap={() => boards.switchCategory(category)}
          >
            <span className="ranking-period-title">
              <FitText>{periods[category]}</FitText>
            </span>
          </TapEffectBtn>
        ))}
      </div>
    </div>
  );
});

/** A country's name in its own main language. */
function countryTitle(code: string): string | undefined {
  try {
    const { language } = new Intl.Locale(`und-${code}`).maximize();
    return new Intl.DisplayNames([`${language}-${code}`], { type: "region", fallback: "none" }).of(
      code.toUpperCase(),
    );
  } catch {
    return undefined;
  }
}
