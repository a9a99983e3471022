import type { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { CasualGameEngine } from "../engine/casual-game-engine";
import type { LevelInPlay } from "../engine/level-in-play";
import type { CasualLayout } from "./casual-layout";

/** What gives a picture level its outline: both are as large as the board. */
export interface LevelPicture {
  /** Opaque where the board is open. */
  readonly mask: ImageBitmap;
  readonly border: ImageBitmap;
}

/** What every object on a jigsaw level's canvas is made with. */
export interface Scene {
  /** What is to be seen. The engine may have gone on to the next one. */
  readonly level: LevelInPlay;
  readonly engine: CasualGameEngine;
  readonly layout: CasualLayout;
  readonly picture: LevelPicture | undefined;
  readonly stage: Stage;
  readonly sounds: SoundUtil;
}
