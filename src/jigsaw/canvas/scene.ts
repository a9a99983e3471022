import type { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { CasualGameEngine } from "../engine/casual-game-engine";
import type { LevelInPlay } from "../engine/level-in-play";
import type { CasualLayout } from "./casual-layout";

/** The pictures that give a picture level its outline. Both are as large as the board. */
export interface LevelPicture {
  /** Opaque where the board is open. */
  readonly mask: ImageBitmap;
  readonly border: ImageBitmap;
}

/** What every object on a jigsaw level's canvas is made with. */
export interface Scene {
  /** The level on the canvas. The engine may already be at the next one. */
  readonly level: LevelInPlay;
  readonly engine: CasualGameEngine;
  readonly layout: CasualLayout;
  readonly picture: LevelPicture | undefined;
  readonly stage: Stage;
  readonly sounds: SoundUtil;
}
