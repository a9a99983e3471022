import type { GameButton } from "../../canvas/game-button";
import type { GameObj } from "../../canvas/game-obj";
import type { Rect } from "../../canvas/geometry";
import type { Drop } from "../engine/game-host";
import type { CollectedItem } from "../rules/items";
import type { Scene } from "./scene";

/** Where things are on the canvas, for animations that fly to them or play around them. */
export interface GamePlaces {
  /** The board with its frame. */
  readonly board: Rect;
  readonly propRow?: Rect | undefined;
  readonly score?: Rect;
  readonly coin?: Rect;
  readonly task?: Rect;
  /** The reward at the end of the round's progress. */
  readonly rewardBox?: Rect;
}

export interface CanvasPart extends GameObj {
  readonly buttons: readonly GameButton[];
}

/** What a mode puts around the board and the tray. */
export interface GameParts {
  readonly bar?: CanvasPart & { readonly places: Omit<GamePlaces, "board" | "propRow"> };
  readonly props?: CanvasPart | undefined;
  /** Responds to drops, over everything else. */
  readonly praise: GameObj & {
    showDrop(drop: Drop): void;
    /** A revive has released these items. */
    showRevive?(items: readonly CollectedItem[]): void;
  };
  /** Covers everything else, for example in a lesson. */
  readonly overlay?: GameObj;
}

/** Each part is on a layer of its own. */
interface LayerScenes {
  readonly bar: Scene;
  readonly props: Scene;
  /** Over everything else. */
  readonly above: Scene;
  /** Whether the player holds a piece. */
  readonly isAiming: () => boolean;
}

export interface PartsFactory<Parts extends GameParts> {
  readonly hasPropRow: boolean;
  /** Called again for each skin and size. */
  create(scenes: LayerScenes): Parts;
}
