import type { GameProp } from "../../economy/reward-kinds";
import type { BestScoreType } from "../../storage/preference-operations";
import type { HolderRules } from "../engine/holder-rules";
import type { CandidateShownChecker } from "../rules/candidate-shown-checker";

export type GameBtnType = "menu" | "coin" | "task" | "back" | `${GameProp}Property`;

/** What the canvas shows besides the engine's state. The values are observable, and modes may omit them. */
export interface GameScreen {
  /** The lowest of the player's bests that this game hasn't beaten yet; `undefined` if there is none. */
  readonly bestToBeat?: { readonly title: string; readonly score: number } | undefined;
  /** The highest of the player's bests that this game has beaten. */
  readonly beatenBest?: BestScoreType | undefined;
  /** While a new best is celebrated over the canvas, wipes aren't praised. */
  readonly isCelebrating?: boolean;
  /** The cells that a lesson asks the player to fill. */
  readonly markedCells?: ReadonlySet<number>;
  /** Coins that the player owns already but hasn't seen arrive: the counter leaves them out. */
  readonly play?: { readonly coinsOnTheWay: number };
  /** The pictures of this mode's items, by id. Without them, items have the skin's look. */
  readonly itemPictures?: ReadonlyMap<number, string>;
  /** Whether words of praise are also spoken. */
  readonly speaksPraise?: boolean;
  /** What the holder slot costs. Modes without these rules have no holder slot. */
  readonly holder?: Pick<HolderRules, "price" | "status">;
  /** The shapes that the player has seen; others are marked as new. */
  readonly shownShapes?: Pick<CandidateShownChecker, "hasShown" | "markShown"> | undefined;
}

/** What the canvas reports to its page. */
export interface GameEvents {
  /** Called for buttons that the canvas doesn't handle itself. Resolves when what they open is closed again. */
  onClickGameBtn?(type: GameBtnType): Promise<void>;
  /** The player has dropped a piece on the locked holder slot, or tapped the slot. */
  onHolderLocked?(): void;
  /** Several lines were wiped at once: the page may shake. */
  onMultiLineWipe?(lines: number): void;
  /** The canvas has shown that the game is lost. */
  onGameOver?(): void;
}
