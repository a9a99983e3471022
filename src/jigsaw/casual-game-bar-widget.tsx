/*
 * Renders the bar in HTML over the canvas, from three sources: the level from the scene on view,
 * the coins from the balance, and the grouping from the catalogue. As an observer it renders again
 * when observable values it has read change. Leaving goes through the opened game, while a tap on
 * the coins opens the shop.
 */
import { observer } from "mobx-react-lite";
import type { Ref } from "react";
import { addressOf } from "../base/address-of";
import { CurrencyUtils } from "../economy/currency-utils";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { openShop } from "../shop/open-shop";
import { S } from "../texts/s";
import { CasualGameProgressWidget } from "./casual-game-progress-widget";
import type { OpenedCasualGame } from "./opened-casual-game";
import "./casual-game-bar-widget.css";

interface CasualGameBarProps {
  opened: OpenedCasualGame;
  /** The coin to which earned coins fly. */
  coinRef: Ref<HTMLImageElement>;
}

/** The back button, the player's progress, and their coins. */
export const CasualGameBarWidget = observer(({ opened, coinRef }: CasualGameBarProps) => {
  const { store, game, services } = opened;
  // The canvas may still show the previous level while the next one loads its picture.
  const index = game.seen?.scene.level.index ?? 0;
  // A reward is in the balance before the player has seen it arrive. With 150 coins, 50 of them
  // unseen, the bar shows 100.
  const coins = services.coins.balance - store.unseenReward;
  // Undefined without a catalogue; the bar then shows the plain level number.
  const config = store.catalogue?.config;
  // React would write a false data attribute as the text "false", which a selector for the
  // attribute still matches; undefined leaves it out. Level numbers start at 1, the index at 0.
  return (
    <header className="casual-bar" data-grouped={config?.needGroup || undefined}>
      <BackBtnV2 onTap={() => opened.leave()} />
      {config?.needGroup ? (
        <CasualGameProgressWidget catalogue={config} index={index} />
      ) : (
        <span className="casual-bar-level">LEVEL {index + 1}</span>
      )}
      <TapEffectBtn
        className="casual-bar-coins"
        aria-label={`${S.coins}: ${coins}`}
        onTap={() => openShop({ from: "fromBJ" })}
      >
        <span className="casual-bar-coin-box">
          <img ref={coinRef} src={addressOf("assets/images/game_over/coin.webp")} alt="" />
          {CurrencyUtils.toW(coins)}
        </span>
      </TapEffectBtn>
    </header>
  );
});
