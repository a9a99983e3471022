import { FitText } from "./fit-text";
import "./block-rounded-button-container.css";
import "./gradient-box.css";
import "./outlined-letters.css";

/** The orange pill of home's game buttons. The caller sets the text size. */
export function BlockRoundedButtonContainer({ text, className = "" }: { text: string; className?: string }) {
  return (
    <span className={`gradient-box outlined-letters orange-pill ${className}`}>
      <FitText>{text}</FitText>
    </span>
  );
}
