import { FitText } from "./fit-text";
import "./block-rounded-button-container.css";
import "./gradient-box.css";
import "./outlined-letters.css";

/** The face of the home screen's way into a game: an orange pill. Its text is as big as the caller sets it. */
export function BlockRoundedButtonContainer({ text, className = "" }: { text: string; className?: string }) {
  return (
    <span className={`gradient-box outlined-letters orange-pill ${className}`}>
      <FitText>{text}</FitText>
    </span>
  );
}
