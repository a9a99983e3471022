import type { CSSProperties } from "react";
import { S } from "../texts/s";
import { CloseIcon } from "./icons";
import { TapEffectBtn } from "./tap-effect-btn";
import "./dialog-close-button.css";

interface DialogCloseButtonProps {
  onTap: () => void;
  size?: number;
  className?: string;
}

/** The round mark in a dialog's corner that closes it. */
export function DialogCloseButton({ onTap, size = 36, className = "" }: DialogCloseButtonProps) {
  return (
    <TapEffectBtn onTap={onTap} className={`dialog-close-place ${className}`} aria-label={S.cancel}>
      <span className="dialog-close" style={{ "--size": `${size}px` } as CSSProperties}>
        <CloseIcon />
      </span>
    </TapEffectBtn>
  );
}
