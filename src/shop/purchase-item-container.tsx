import type { ReactNode, Ref } from "react";
import { addressOf } from "../base/address-of";
import { FitText } from "../kit/fit-text";
import "../kit/gradient-box.css";
import "./purchase-item-container.css";

interface PurchaseItemContainerProps {
  picture: string;
  pictureRef?: Ref<HTMLImageElement>;
  text: string;
  /** The picture's description, if the text doesn't say what it is. */
  name?: string;
  /** The button, or its replacement. */
  children: ReactNode;
}

/** One item of the shop: its picture, its description and its button. */
export const PurchaseItemContainer = ({
  picture,
  pictureRef,
  text,
  name = "",
  children,
}: PurchaseItemContainerProps) => (
  <div className="gradient-box shop-item">
    <img ref={pictureRef} src={addressOf(picture)} alt={name} className="shop-item-picture" />
    <FitText className="shop-item-text">
      <bdi>{text}</bdi>
    </FitText>
    {children}
  </div>
);
