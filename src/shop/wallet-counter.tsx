import type { ReactNode, Ref } from "react";
import { addressOf } from "../base/address-of";
import { CurrencyUtils } from "../economy/currency-utils";
import { FitText } from "../kit/fit-text";
import { InnerShadow } from "../kit/inner-shadow";
import { NumAnimWidget } from "../kit/num-anim-widget";
import { S } from "../texts/s";
import "./wallet-counter.css";

interface WalletCounterProps {
  /** What is counted. */
  name: string;
  picture: string;
  /** The target for pictures that fly to the counter. */
  pictureRef?: Ref<HTMLImageElement>;
  className?: string;
  children: ReactNode;
}

/** Shows how many the player has of something, in a pill for the bar at the top of a page. */
export const WalletCounter = ({
  name,
  picture,
  pictureRef,
  className = "",
  children,
}: WalletCounterProps) => (
  <InnerShadow className={`wallet-counter ${className}`}>
    <img ref={pictureRef} src={addressOf(picture)} alt={name} />
    <FitText>{children}</FitText>
  </InnerShadow>
);

interface CoinCounterProps {
  balance: number;
  /** Where the count-up starts; by default at the balance itself. */
  start?: number;
  pictureRef?: Ref<HTMLImageElement>;
}

export const CoinCounter = ({ balance, start = balance, pictureRef }: CoinCounterProps) => (
  <NumAnimWidget start={start} target={balance}>
    {(value) => (
      <WalletCounter
        name={S.coins}
        picture="assets/images/game_over/coin.webp"
        pictureRef={pictureRef}
        className="wallet-counter-coins"
      >
        {CurrencyUtils.toW(value)}
      </WalletCounter>
    )}
  </NumAnimWidget>
);
