import type { ReactNode } from "react";
import { addressOf } from "../base/address-of";
import { CurrencyUtils } from "../economy/currency-utils";
import { FitText } from "../kit/fit-text";
import type { LevelInfo } from "../player/level-info";
import "./ranking-row.css";

/** The first three have medals. `undefined` stands for an unknown rank. */
export const PlaceMark = ({ place }: { place: number | undefined }) => (
  <span className="place-mark">
    {place && place <= 3 ? (
      <img src={addressOf(`assets/images/ranking/ranking_icon_${place}.png`)} alt={String(place)} />
    ) : (
      <FitText smallest={8}>{place ?? "--"}</FitText>
    )}
  </span>
);

export const LevelBadge = ({ level }: { level: LevelInfo }) => (
  <img src={addressOf(level.levelImage)} alt={level.name} className="level-badge" />
);

export const ScorePlate = ({ score }: { score: number }) => (
  <span className="score-plate">
    <FitText smallest={8}>{score > 0 ? CurrencyUtils.formatCoins(score) : "--"}</FitText>
  </span>
);

interface RankingRowProps {
  isOwn?: boolean;
  children: ReactNode;
}

/** A player's row in a list. */
export const RankingRow = ({ isOwn, children }: RankingRowProps) => (
  <div className="ranking-row" data-own={isOwn || undefined}>
    {children}
  </div>
);
