/*
 * Shows the entry to the daily gifts as a shop item, with a button that opens the dialog or a
 * countdown to the next free gift. It reads the same purchase store as the dialog, so claims made
 * there update the badge and the button here.
 */
import { observer } from "mobx-react-lite";
import { useEffect } from "react";
import { FitText } from "../kit/fit-text";
import { S } from "../texts/s";
import { showDailyGiftDialog } from "./daily-gift-dialog";
import { FreeGiftCountdown } from "./free-gift-countdown";
import { freeCoins } from "./free-gifts";
import { PurchaseBuyButton } from "./purchase-buy-button";
import { PurchaseItemContainer } from "./purchase-item-container";
import { purchaseStore } from "./purchase-store";
import "./daily-gift-widget.css";

/** Opens the day's gifts, and shows how many are left. */
export const DailyGiftWidget = observer(() => {
  const store = purchaseStore();
  useEffect(() => void store.refresh(), [store]);
  // The countdown needs both: no gifts left and a known time. With gifts left the button stays,
  // even if a time is set, as the dialog still has something to offer.
  const { leftEarnFreeCount, freeGiftAt } = store;
  return (
    <div className="daily-gift">
      <PurchaseItemContainer picture={freeCoins.picture} text={S.daily_reward}>
        {leftEarnFreeCount === 0 && freeGiftAt !== undefined ? (
          <FreeGiftCountdown target={freeGiftAt} />
        ) : (
          <PurchaseBuyButton onTap={showDailyGiftDialog}>
            <FitText>{S.claim}</FitText>
          </PurchaseBuyButton>
        )}
      </PurchaseItemContainer>
      {leftEarnFreeCount > 0 && <span className="daily-gift-badge">{leftEarnFreeCount}</span>}
    </div>
  );
});
