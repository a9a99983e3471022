/*
 * Checks which particle picture a wipe gets for a skin, a number of wiped lines and a beaten best.
 * A record replaces the picture only where the skin has one for that number of lines, and zero
 * lines count like several.
 */
import { expect, test } from "vitest";
import { GameThemes } from "../../../skins/game-themes";
import type { BestScoreType } from "../../../storage/preference-operations";
import type { Scene } from "../scene";
import { wipeParticlePicture } from "./wipe-particle-picture";

test.each<[skin: string, lines: number, beaten: BestScoreType | undefined, picture: string | undefined]>([
  ["dark", 1, undefined, "colorful"],
  ["dark", 2, undefined, "star_colorful"],
  ["dark", 1, "weekly", "week"],
  ["normal", 1, "total", undefined],
  ["normal", 2, "total", "best_score"],
  ["normal", 0, undefined, "star_colorful"],
])("a wipe in %s of %i lines with the %s best beaten shows %s", (skin, lines, beatenBest, picture) => {
  const theme = GameThemes.themes.get(skin) as Scene["theme"];
  const screen = { beatenBest } as Scene["screen"];
  // A row without a picture expects undefined itself, not a path.
  expect(wipeParticlePicture({ theme, screen }, lines)).toBe(
    picture && `assets/images/game/wipe_particle_${picture}.webp`,
  );
});
