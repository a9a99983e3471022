import { addressOf } from "../base/address-of";
import type { ReportError } from "../base/report-error";
import type { SoundPool } from "../device/sound-pool";

/** What the player hears of the game, while sound effects are switched on. */
export class SoundUtil {
  /** In the order of loading: what a game needs first comes first. */
  private readonly addresses: string[] = [];

  readonly playOnClick = this.sound("click");
  readonly playOnMotionDown = this.sound("motion_down");
  readonly playOnScoreAudio1 = this.sound("score_audio_1");
  readonly playOnScoreAudioNice = this.sound("score_audio_nice");
  readonly playOnScoreAudioCombo = this.sound("score_audio_combo");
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
    private readonly reportError: ReportError,
  ) {}

  /** Until its turn has come, a sound is silent. */
  async loadAll(): Promise<void> {
    for (const address of this.addresses) {
      try {
        await this.pool.load(address);
      } catch (error) {
        this.reportError(error, `sound util load error ${address}`);
      }
    }
  }

  private sound(name: string): () => void {
    const address = addressOf(`assets/audio/${name}.mp3`);
    this.addresses.push(address);
    return () => {
      if (!this.settings.isEnabledSoundEffects) return;
      this.pool.play(address).catch((error) => this.reportError(error, "sound util play error"));
    };
  }
}
