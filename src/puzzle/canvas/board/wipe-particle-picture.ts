import type { BestScoreType } from "../../../storage/preference-operations";
import type { Scene } from "../scene";

const folder = "assets/images/game";

export const recordPictures: Record<BestScoreType, string> = {
  total: `${folder}/wipe_particle_best_score.webp`,
  monthly: `${folder}/wipe_particle_month.webp`,
  weekly: `${folder}/wipe_particle_week.webp`,
};

/** Returns the picture of the particles that fly out of wiped cells. Several lines and a beaten best have their own. */
export function wipeParticlePicture(
  { theme, screen }: Pick<Scene, "theme" | "screen">,
  lineCount: number,
): string | undefined {
  const picture = lineCount === 1 ? theme.blockWipeParticle : theme.blockWipeParticleStar;
  return picture && screen.beatenBest ? recordPictures[screen.beatenBest] : picture;
}
