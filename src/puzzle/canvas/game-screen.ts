import type { GameProp } from "../../economy/reward-kinds";
import type { BestScoreType } from "../../storage/preference-operations";
import type { HolderRules } from "../engine/holder-rules";
import type { CandidateShownChecker } from "../rules/candidate-shown-checker";

export type GameBtnType = "menu" | "coin" | "task" | "back" | `${GameProp}Property`;

/** What a classic game's canvas shows beside the engine's state. Its values are observable, and a mode may lack them. */
export interface GameScreen {
  /** The lowest of the player's bests that this game hasn't beaten yet; nothing where there is none. */
  readonly bestToBeat?: { readonly title: string; readonly score: number } | undefined;
  /** The highest of the player's bests that this game has beaten. */
  readonly beatenBest?: BestScoreType | undefined;
  /** While a new best is celebrated over the canvas, no wipe is praised. */
  readonly isCelebrating?: boolean;
  /** The cells that a lesson wants to see filled. */
  readonly markedCells?: ReadonlySet<number>;
  /** What the player owns already but hasn't seen arrive: the counter leaves it out. */
  readonly play?: { readonly coinsOnTheWay: number };
  /** What is collected in this mode, by its id; elsewhere it has the skin's look. */
  readonly itemPictures?: ReadonlyMap<number, string>;
  /** Words of praise are spoken too. */
  readonly speaksPraise?: boolean;
  /** What the holder slot asks for a piece. Modes without one have no slot. */
  readonly holder?: Pick<HolderRules, "price" | "status">;
  /** The shapes that the player knows; others are marked as new. */
  readonly shownShapes?: Pick<CandidateShownChecker, "hasShown" | "markShown"> | undefined;
}

/** What the canvas tells its page. */
export interface GameEvents {
  /** A button was tapped that isn't the canvas's own business. Resolves when what it opens is closed again. */
  onClickGameBtn?(type: GameBtnType): Promise<void>;
  /** A piece was dropped on the locked holder slot, or the slot was tapped. */
  onHolderLocked?(): void;
  /** Several lines went at once: the page may shake. */
  onMultiLineWipe?(lines: number): void;
  /** The canvas has shown that the game is lost. */
  onGameOver?(): void;
}
