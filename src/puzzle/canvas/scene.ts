import type { Random } from "../../base/random";
import type { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { VibrateUtil } from "../../feedback/vibrate-util";
import type { GameTheme } from "../../skins/game-theme";
import type { GameEngine } from "../engine/game-engine";
import type { BlockLooks } from "./block-looks";
import type { GameLayout } from "./game-layout";
import type { GameEvents, GameScreen } from "./game-screen";

/**
 * What every object on a classic game's canvas is made with. Another skin or size makes a new scene with new objects;
 * the game itself continues in the engine.
 */
export interface Scene {
  readonly engine: GameEngine;
  readonly screen: GameScreen;
  readonly events: GameEvents;
  readonly layout: GameLayout;
  readonly theme: GameTheme;
  readonly looks: BlockLooks;
  readonly stage: Stage;
  /** The page on which the game is played. */
  readonly page?: { readonly isDimmed: boolean } | undefined;
  /** How many of the day's prizes are waiting for the player. */
  readonly tasks: { readonly taskDoneCount: number };
  readonly sounds: SoundUtil;
  readonly vibration: VibrateUtil;
  readonly random: Random;
}
