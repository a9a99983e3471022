import type { BestScoreType } from "../../../storage/preference-operations";
import type { Scene } from "../scene";

const folder = "assets/images/game";

export const recordPictures: Record<BestScoreType, string> = {
  total: `${folder}/wipe_particle_best_score.webp`,
  monthly: `${folder}/wipe_particle_month.webp`,
  weekly: `${folder}/wipe_particle_week.webp`,
};

/** These skins keep calm when a single line goes. */
const calmSkins = ["normal", "green", "pink", "macaron"];

/** What flies out of wiped cells: more than one line, and a beaten record, have particles of their own. */
export function wipeParticlePicture(
  { theme, screen }: Pick<Scene, "theme" | "screen">,
  lineCount: number,
): string | undefined {
  if (lineCount === 1 && calmSkins.includes(theme.name)) return undefined;
  if (screen.beatenBest) return recordPictures[screen.beatenBest];
  return lineCount === 1 ? theme.blockWipeParticle : theme.blockWipeParticleStar;
}
