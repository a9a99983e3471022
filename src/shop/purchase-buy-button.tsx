/*
 * Supplies the two looks of a shop button: one that reacts to taps, and a plain span with no
 * handler that takes its place while there is nothing to tap.
 */
import type { ReactNode } from "react";
import { GreenButtonContainer } from "../kit/green-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "./purchase-buy-button.css";

interface PurchaseBuyButtonProps {
  /**
   * Returns `unknown` so that async handlers fit as well as plain ones.
   */
  onTap: () => unknown;
  /** Buttons for videos have their own colour. */
  forVideo?: boolean;
  children: ReactNode;
}

export const PurchaseBuyButton = ({ onTap, forVideo = false, children }: PurchaseBuyButtonProps) => (
  <TapEffectBtn onTap={onTap}>
    <GreenButtonContainer className={`shop-button ${forVideo ? "shop-button-video" : ""}`}>
      {children}
    </GreenButtonContainer>
  </TapEffectBtn>
);

/** Replaces a button that can't be tapped now. */
export const InnerShadowButton = ({ children }: { children: ReactNode }) => (
  <span className="shop-button shop-button-resting">{children}</span>
);
