import type { Stage } from "../../canvas/stage";
import type { SoundUtil } from "../../feedback/sound-util";
import type { CasualGameEngine } from "../engine/casual-game-engine";
import type { CasualLayout } from "./casual-layout";

/** What gives a picture level its outline: both are as large as the board. */
export interface LevelPicture {
  /** Opaque where the board is open. */
  readonly mask: ImageBitmap;
  readonly border: ImageBitmap;
}

/** What every object on a jigsaw level's canvas is made with. */
export interface Scene {
  readonly engine: CasualGameEngine;
  readonly layout: CasualLayout;
  readonly picture: LevelPicture | undefined;
  readonly stage: Stage;
  readonly sounds: SoundUtil;
}
