import type { ReactNode, Ref } from "react";
import { addressOf } from "../base/address-of";
import { FitText } from "../kit/fit-text";
import "../kit/gradient-box.css";
import "./purchase-item-container.css";

interface PurchaseItemContainerProps {
  picture: string;
  pictureRef?: Ref<HTMLImageElement>;
  text: string;
  /** What the picture shows, where the text doesn't say it. */
  name?: string;
  /** The button, or what stands in its place. */
  children: ReactNode;
}

/** One thing that the shop has to give: its picture, what it is, and the way to get it. */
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
