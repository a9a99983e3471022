/*
 * Lays out the shop: the player's counters at the top, the daily gifts, and a hint for sale. As an
 * observer, the page redraws when the balances it reads from the two stores change. A purchase
 * runs through `exchange`, which pays first and then lets a picture fly from the item to the hint
 * counter, with the counter held back until it lands.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { logAdBtn } from "../ads/log-ad-btn";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { CoinStore } from "../economy/coin-store";
import { CurrencyUtils } from "../economy/currency-utils";
import { PropertyStore } from "../economy/property-store";
import { propPictures } from "../economy/reward-kinds";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { FitText } from "../kit/fit-text";
import { AddCoinWidget } from "../kit/visual-feast/add-coin-widget";
import { homeColours } from "../skins/app-colours";
import { S } from "../texts/s";
import { buyHint, hintPrice } from "./buy-hint";
import { DailyGiftWidget } from "./daily-gift-widget";
import { PurchaseBuyButton } from "./purchase-buy-button";
import { PurchaseItemContainer } from "./purchase-item-container";
import { CoinCounter, WalletCounter } from "./wallet-counter";
import "./purchase-page.css";

interface PurchasePageProps {
  needBack?: boolean;
  /**
   * Only `fromBJ`, the value that `openShop` can pass, has an effect: it adds the class
   * `shop-hints-first` to the list of items.
   */
  from?: string | undefined;
}

/** The shop, as a page of its own or as one of home's tabs. */
export const PurchasePage = observer(({ needBack = false, from }: PurchasePageProps) => {
  const coins = Injector.provide(CoinStore);
  const props = Injector.provide(PropertyStore);
  const page = useRef<HTMLDivElement>(null);
  // The refs mark the two ends of the flight: the picture for sale is its start, and the one in
  // the counter its target.
  const hintCounter = useRef<HTMLImageElement>(null);
  const hintForSale = useRef<HTMLImageElement>(null);
  /** Hints that are paid for and still flying to the counter. */
  const [hintsInFlight, setHintsInFlight] = useState(0);

  // The empty dependency list ties these impressions to the page's mounting, so redraws after
  // balance changes don't log them again.
  useEffect(() => {
    for (const scene of ["free_coin", "free_prop_rotate", "free_prop_refresh"]) logAdBtn("imp", scene);
  }, []);

  const exchange = async () => {
    // `buyHint` has to come last, because calling it makes the purchase. With the elements checked
    // first, nothing is paid for when there is no page to animate on.
    if (!page.current || !hintForSale.current || !buyHint()) return;
    // Hides the new hint from the counter. If the purchase raises `props.hint` from 3 to 4, the
    // counter shows 4 - 1 = 3 during the flight.
    setHintsInFlight(1);
    const way = { from: hintForSale.current, target: hintCounter.current };
    await AddCoinWidget.runAnimation(page.current, propPictures.hint, 1, way);
    // Waits for the animation, so the number goes up as the picture arrives.
    setHintsInFlight(0);
  };

  return (
    <div ref={page} className={`shop ${needBack ? "shop-route" : ""}`} style={homeColours}>
      <BlockAppBar
        leading={needBack && <BackBtnV2 />}
        actions={
          <div className="shop-counters">
            <WalletCounter name={S.purchase_exchange_refresh} picture={propPictures.refresh}>
              {CurrencyUtils.toW(props.refresh)}
            </WalletCounter>
            <WalletCounter name={S.purchase_exchange_rotate} picture={propPictures.rotate}>
              {CurrencyUtils.toW(props.rotate)}
            </WalletCounter>
            <WalletCounter name={S.hint} picture={propPictures.hint} pictureRef={hintCounter}>
              {CurrencyUtils.toW(props.hint - hintsInFlight)}
            </WalletCounter>
            <CoinCounter balance={coins.balance} />
          </div>
        }
      />
      <div className={`shop-items ${from === "fromBJ" ? "shop-hints-first" : ""}`}>
        <DailyGiftWidget />
        <h2>
          <FitText>{S.coins}</FitText>
        </h2>
        <PurchaseItemContainer picture={propPictures.hint} pictureRef={hintForSale} text="+1" name={S.hint}>
          <PurchaseBuyButton onTap={exchange}>
            <img src={addressOf("assets/images/game_over/coin.webp")} alt={S.coins} width="22" />
            {hintPrice}
          </PurchaseBuyButton>
        </PurchaseItemContainer>
      </div>
      <div className="shop-counter">
        <img src={addressOf("assets/images/purchase/shop_goods.webp")} alt="" />
      </div>
    </div>
  );
});
