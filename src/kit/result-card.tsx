import type { CSSProperties, ReactNode } from "react";
import { addressOf } from "../base/address-of";
import { useTurn } from "../navigation/later";
import type { GameTheme } from "../skins/game-theme";
import { BorderedText } from "./bordered-text";
import { FitText } from "./fit-text";
import { ThemeDialogContainer } from "./theme-dialog-container";
import "./result-card.css";

interface ResultCardProps {
  /** The ribbon on top of the card, below public/. */
  banner: string;
  title: ReactNode;
  /** Replaces the player's own skin. */
  theme?: GameTheme;
  children: ReactNode;
}

/** The result of a game: a card in the skin's colours under a ribbon. */
export function ResultCard({ banner, title, theme, children }: ResultCardProps) {
  const isComplete = useTurn();
  return (
    <div className="result-card" aria-busy={!isComplete}>
      <ThemeDialogContainer theme={theme} className="result-card-frame">
        {isComplete && children}
      </ThemeDialogContainer>
      <h1
        className="result-card-banner"
        style={{ "--banner": `url("${addressOf(banner)}")` } as CSSProperties}
      >
        <FitText smallest={16}>
          <BorderedText strokeWidth={2}>{title}</BorderedText>
        </FitText>
      </h1>
    </div>
  );
}
