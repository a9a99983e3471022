import type { SoundUtil } from "../../../feedback/sound-util";
import type { Drop } from "../../engine/game-host";

export type PraiseWord = "good" | "great" | "excellent" | "amazing";

type ScoreSound = Extract<keyof SoundUtil, `playOnScore${string}`>;

/** What the player sees and hears when lines are wiped. */
interface PraiseForDrop {
  readonly word?: PraiseWord;
  /** The animation behind the words. */
  readonly burst?: string;
  readonly sound: ScoreSound;
  /** The sound of the spoken word. */
  readonly voice?: ScoreSound;
}

const burst = (name: string) => `assets/lottie/${name}.json`;
const calm = burst("game_score_combo");
const merry = burst("game_score");
const wild = burst("game_score_excellent");
export const praiseBursts = [calm, merry, wild];

const singleLine: PraiseForDrop = { sound: "playOnScoreAudio1" };

/** For two lines at once, three, and so on. */
const severalLines: readonly PraiseForDrop[] = [
  { word: "good", burst: calm, sound: "playOnScoreAudioNice", voice: "playOnScoreGood" },
  { word: "great", burst: merry, sound: "playOnScoreAudio3", voice: "playOnScoreGreat" },
  { word: "excellent", burst: merry, sound: "playOnScoreAudio3", voice: "playOnScoreExcellent" },
  { word: "amazing", burst: wild, sound: "playOnScoreAudio3", voice: "playOnScoreAmazing" },
];

export function praiseForDrop({ wiped, combo }: Pick<Drop, "wiped" | "combo">): PraiseForDrop {
  const praise = severalLines[Math.min(wiped.lineCount, 5) - 2] ?? singleLine;
  return combo < 2 ? praise : { ...praise, burst: comboBurst(combo), sound: "playOnScoreAudioCombo" };
}

function comboBurst(combo: number): string {
  if (combo < 3) return calm;
  return combo < 5 ? merry : wild;
}
