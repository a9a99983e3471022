import type { Clock } from "../../../base/clock";
import { Digits } from "../../../canvas/digits";
import type { GameObj } from "../../../canvas/game-obj";
import { GameToasts } from "../../../canvas/game-toast";
import type { LottieCache } from "../../../canvas/lottie-cache";
import type { Drop } from "../../engine/game-host";
import type { Scene } from "../scene";
import { praiseBursts, praiseForDrop } from "./praise-for-drop";
import { fillText, scoreDialogs } from "./score-dialogs";

export interface PraiseServices {
  readonly animations: Pick<LottieCache, "get" | "preCacheList">;
  readonly clock: Clock;
}

// In seconds.
const spokenDelay = 0.6;

/** What the player sees, hears and feels for a drop, apart from the board itself. */
export class Praise implements GameObj {
  readonly toasts: GameToasts;
  private readonly digits = new Digits(fillText);

  constructor(
    private readonly scene: Scene,
    private readonly services: PraiseServices,
    isAiming: () => boolean,
  ) {
    this.toasts = new GameToasts(scene.stage, isAiming);
    void services.animations.preCacheList(praiseBursts);
  }

  showDrop(drop: Drop): void {
    const { screen, stage } = this.scene;
    const { willWipe } = drop.wiped;
    const isPraised = !willWipe || !screen.isCelebrating;
    const delay = willWipe && isPraised ? this.play(drop) : 0;
    stage.later(() => {
      this.shake(drop);
      if (!isPraised) return;
      const services = { animations: this.services.animations, digits: this.digits };
      for (const toast of scoreDialogs(this.scene, services, drop)) this.toasts.show(toast, delay);
    });
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.digits.prepare();
    this.toasts.render(canvas);
  }

  private shake({ wiped: { lineCount }, combo }: Drop): void {
    const { events, vibration } = this.scene;
    if (lineCount > 1) {
      vibration.onWipe();
      events.onMultiLineWipe?.(lineCount);
    } else if (combo > 1) vibration.onEnd();
  }

  /** Returns after how many seconds the words appear: together with the voice that speaks them. */
  private play(drop: Drop): number {
    const { screen, sounds } = this.scene;
    const { sound, voice } = praiseForDrop(drop);
    if (sound === "playOnScoreAudioCombo") sounds[sound](drop.combo - 1);
    else sounds[sound]();
    if (!voice || !screen.speaksPraise) return 0;
    this.services.clock.after(1000 * spokenDelay, sounds[voice]);
    return spokenDelay;
  }
}
