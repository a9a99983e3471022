/*
 * Wraps the close icon in a tappable element that leaves the closing to the caller's `onTap`. The
 * icon carries no text, so `S.cancel` names the button for screen readers.
 */
import { S } from "../texts/s";
import { CloseIcon } from "./icons";
import { TapEffectBtn } from "./tap-effect-btn";
import "./dialog-close-button.css";

interface DialogCloseButtonProps {
  onTap: () => void;
  className?: string;
}

/** The round button in a dialog's corner that closes it. */
export function DialogCloseButton({ onTap, className = "" }: DialogCloseButtonProps) {
  return (
    <TapEffectBtn onTap={onTap} className={`dialog-close-place ${className}`} aria-label={S.cancel}>
      <span className="dialog-close">
        <CloseIcon />
      </span>
    </TapEffectBtn>
  );
}
