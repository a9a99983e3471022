import type { BestScoreType } from "../../../storage/preference-operations";
import type { Scene } from "../scene";

const folder = "assets/images/game";

export const recordPictures: Record<BestScoreType, string> = {
  total: `${folder}/wipe_particle_best_score.webp`,
  monthly: `${folder}/wipe_particle_month.webp`,
  weekly: `${folder}/wipe_particle_week.webp`,
};

/** What flies out of wiped cells: more than one line, and a beaten record, have particles of their own. */
export function wipeParticlePicture(
  { theme, screen }: Pick<Scene, "theme" | "screen">,
  lineCount: number,
): string | undefined {
  const picture = lineCount === 1 ? theme.blockWipeParticle : theme.blockWipeParticleStar;
  return picture && screen.beatenBest ? recordPictures[screen.beatenBest] : picture;
}
