/*
 * Shows a ticking minutes-and-seconds label in the resting button, and refreshes the shared store
 * when time runs out so that the gift becomes claimable.
 */
import { CountDownWidget } from "../kit/count-down-widget";
import { S } from "../texts/s";
import { InnerShadowButton } from "./purchase-buy-button";
import { purchaseStore } from "./purchase-store";

const twoDigits = (value: number): string => String(Math.floor(value)).padStart(2, "0");

/** Replaces the free gift's button with the time until the next one. */
export const FreeGiftCountdown = ({ target }: { target: number }) => (
  <InnerShadowButton>
    <CountDownWidget target={target} onFinished={() => void purchaseStore().refresh()}>
      {(left) => {
        // Clamped because a late tick could go below zero. 125,500 ms gives 125.5 seconds, shown
        // as "02" and "05".
        const seconds = Math.max(0, left / 1000);
        return <time>{S.purchase_free_left_time(twoDigits(seconds / 60), twoDigits(seconds % 60))}</time>;
      }}
    </CountDownWidget>
  </InnerShadowButton>
);
