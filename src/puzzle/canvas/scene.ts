import type { Stage } from "../../canvas/stage";
import type { GameTheme } from "../../skins/game-theme";
import type { GameEngine } from "../engine/game-engine";
import type { BlockLooks } from "./block-looks";
import type { GameLayout } from "./game-layout";

/**
 * What every object on a classic game's canvas is made with. Another skin or another size makes a new scene with
 * new objects; the game itself lives on in the engine.
 */
export interface Scene {
  readonly engine: GameEngine;
  readonly layout: GameLayout;
  readonly theme: GameTheme;
  readonly looks: BlockLooks;
  readonly stage: Stage;
}
