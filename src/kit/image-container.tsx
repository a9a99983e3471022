import type { ReactNode } from "react";
import { addressOf } from "../base/address-of";
import { argbToCss } from "../base/colour";
import type { ThemeItem } from "../skins/game-theme";
import "./image-container.css";

interface ImageContainerProps {
  item: ThemeItem;
  className?: string;
  children?: ReactNode;
}

/** A box with a skin's colour or picture as background. The picture covers all of it. */
export function ImageContainer({ item, className = "", children }: ImageContainerProps) {
  const style =
    item.themeType === "png"
      ? { backgroundImage: `url("${addressOf(item.pngPath)}")` }
      : { backgroundColor: argbToCss(item.color) };
  return (
    <div className={`image-container ${className}`} style={style}>
      {children}
    </div>
  );
}
