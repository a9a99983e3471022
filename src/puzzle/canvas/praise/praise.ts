import { type Clock, pause } from "../../../base/clock";
import type { GameObj } from "../../../canvas/game-obj";
import type { LottieCache } from "../../../canvas/lottie-cache";
import type { Drop } from "../../engine/game-host";
import type { GameBar } from "../bar/game-bar";
import type { Scene } from "../scene";
import { GameToasts } from "./game-toast";
import { praiseBursts, praiseForDrop } from "./praise-for-drop";
import { RoundToast } from "./round-toast";
import { scoreDialogs } from "./score-dialogs";

export interface PraiseServices {
  readonly animations: Pick<LottieCache, "get" | "preCacheList">;
  readonly clock: Clock;
}

// In seconds.
const spokenDelay = 0.6;
/** The drop that completed the round has its moment first, or the best that it beat. */
const roundDelay = { praise: 0.9, celebration: 2.7 };
/** Until the score panel shows the new multiple. */
const roundUp = 2.1;

/** What the player sees, hears and feels for a drop, beyond the board itself. */
export class Praise implements GameObj {
  private readonly toasts: GameToasts;

  constructor(
    private readonly scene: Scene,
    private readonly services: PraiseServices,
    private readonly bar: Pick<GameBar, "score" | "completeRound">,
    isAiming: () => boolean,
  ) {
    this.toasts = new GameToasts(scene.stage, isAiming);
    void services.animations.preCacheList(praiseBursts);
  }

  /** Called right after the engine took the drop. */
  showDrop(drop: Drop): void {
    const { screen, vibration } = this.scene;
    const { lineCount } = drop.wiped;
    if (lineCount > 1) {
      vibration.onWipe();
      screen.onMultiLineWipe(lineCount);
    } else if (drop.combo > 1) vibration.onEnd();
    if (screen.isCelebrating) return;
    const delay = lineCount > 0 ? this.play(drop) : 0;
    for (const toast of scoreDialogs(this.scene, this.services.animations, drop))
      this.toasts.show(toast, delay);
  }

  /** Resolves when the new round has been announced. A canvas that sleeps meanwhile keeps nobody waiting. */
  showRoundToast(completed: number): Promise<void> {
    const delay = this.scene.screen.isCelebrating ? roundDelay.celebration : roundDelay.praise;
    this.bar.completeRound(completed, delay + roundUp);
    this.toasts.show(new RoundToast(this.scene, this.bar.score), delay);
    return pause(this.services.clock, 1000 * (delay + roundUp));
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.toasts.render(canvas);
  }

  /** Answers after how many seconds the words come: together with a voice that speaks them. */
  private play(drop: Drop): number {
    const { screen, sounds } = this.scene;
    const { sound, voice } = praiseForDrop(drop);
    sounds[sound]();
    if (!voice || !screen.speaksPraise) return 0;
    this.services.clock.after(1000 * spokenDelay, sounds[voice]);
    return spokenDelay;
  }
}
