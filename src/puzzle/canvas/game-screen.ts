import type { BestScoreType } from "../../storage/preference-operations";
import type { HolderRules } from "../engine/holder-rules";
import type { CandidateShownChecker } from "../rules/candidate-shown-checker";

export type GameBtnType = "menu" | "coin" | "task" | "back" | "rotateProperty" | "refreshProperty";

/** What a classic game's canvas needs of the screen that it lies on. Its values are observable. */
export interface GameScreen {
  /** The lowest of the player's bests that this game hasn't beaten yet; nothing where there is none. */
  readonly bestToBeat: { readonly title: string; readonly score: number } | undefined;
  /** The highest of the player's bests that this game has beaten. */
  readonly beatenBest: BestScoreType | undefined;
  /** While a new best is celebrated over the canvas, pop-ups stay away. */
  readonly isCelebrating: boolean;
  /** Words of praise are spoken too. */
  readonly speaksPraise?: boolean;
  /** What the holder slot asks for a piece. */
  readonly holder: Pick<HolderRules, "price" | "status">;
  /** The shapes that the player knows; others are marked as new. Absent in modes that mark none. */
  readonly shownShapes?: Pick<CandidateShownChecker, "hasShown" | "markShown">;
  /** A button was tapped that isn't the canvas's own business. */
  onClickGameBtn(type: GameBtnType): void;
  /** A piece was dropped on the locked holder slot, or the slot was tapped. */
  onHolderLocked(): void;
  /** Several lines went at once: the page may shake. */
  onMultiLineWipe(lines: number): void;
  /** The canvas has shown that the game is over. */
  onGameOver(): void;
}
