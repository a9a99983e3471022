import { addressOf } from "../base/address-of";
import { lerp } from "../base/numbers";
import type { Random } from "../base/random";
import type { ReportError } from "../base/report-error";
import type { SoundPool } from "../device/sound-pool";

/** Each link of a chain is one step higher on the pentatonic scale that all sounds use. */
const chainSpeeds = [1, 1.122, 1.26, 1.498, 1.682, 2];

/** The game's sounds, if sound effects are switched on. */
export class SoundUtil {
  /** In loading order: the sounds that a game needs first come first. */
  private readonly addresses: string[] = [];

  readonly playOnClick = this.sound("click");
  /** Slightly different each time, like real pieces of wood. */
  readonly playOnMotionDown = this.sound("motion_down", () => lerp(0.97, 1.03, this.random()));
  readonly playOnScoreAudio1 = this.sound("score_audio_1");
  readonly playOnScoreAudioNice = this.sound("score_audio_nice");
  /** Higher with each link of the chain, counted from 1. */
  readonly playOnScoreAudioCombo = this.sound(
    "score_audio_combo",
    (link: number = 1) => chainSpeeds[link - 1] ?? 2,
  );
  readonly playOnScoreAudio3 = this.sound("score_audio_3");
  readonly playOnScore = this.sound("score");
  readonly playOnCelebrate = this.sound("celebrate");
  readonly playOnCoin = this.sound("coin");
  readonly playOnOpenReward = this.sound("open_reward");
  readonly playOnGameOver = this.sound("game_over");
  readonly playOnBestScore = this.sound("bestscore");
  readonly playOnRanking = this.sound("ranking");
  readonly playOnSuccess = this.sound("success");
  readonly playOnThemeChanged = this.sound("change_theme");
  readonly playOnScoreGood = this.sound("score_good");
  readonly playOnScoreGreat = this.sound("score_great");
  readonly playOnScoreExcellent = this.sound("score_excellent");
  readonly playOnScoreAmazing = this.sound("score_amazing");

  constructor(
    private readonly settings: { readonly isEnabledSoundEffects: boolean },
    private readonly pool: Pick<SoundPool, "load" | "play">,
    private readonly random: Random,
    private readonly reportError: ReportError,
  ) {}

  /** Loads one sound after the other. Each is silent until it has loaded. */
  async loadAll(): Promise<void> {
    for (const address of this.addresses) {
      try {
        await this.pool.load(address);
      } catch (error) {
        this.reportError(error, `sound util load error ${address}`);
      }
    }
  }

  private sound<Situation extends unknown[] = []>(
    name: string,
    speedIn: (...situation: Situation) => number = () => 1,
  ): (...situation: Situation) => void {
    const address = addressOf(`assets/audio/${name}.mp3`);
    this.addresses.push(address);
    return (...situation) => {
      if (!this.settings.isEnabledSoundEffects) return;
      this.pool
        .play(address, speedIn(...situation))
        .catch((error) => this.reportError(error, "sound util play error"));
    };
  }
}
