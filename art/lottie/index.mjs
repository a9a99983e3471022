import { mkdir, readFile, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { bestScore, ribbons } from "./best-score.mjs";
import { bigTaskReward } from "./big-task-reward.mjs";
import { celebrate } from "./celebrate.mjs";
import { chest } from "./chest.mjs";
import { emblem } from "./emblem.mjs";
import { praises } from "./praise.mjs";

const animations = {
  ...praises,
  "best_score/best_score": bestScore,
  yuancaidai: ribbons,
  ranking: emblem,
  celebrate,
  progress_bar_box_reward: chest,
  big_task_reward: bigTaskReward,
};

/** Hundredths of a pixel aren't visible, but would make the files larger. */
const shorten = (_, value) => (typeof value === "number" ? Math.round(value * 100) / 100 : value);

/** Writes the animations that have changed. */
export async function render({ outputFolder, log }) {
  for (const [name, animation] of Object.entries(animations)) {
    const path = join(outputFolder, "lottie", `${name}.json`);
    const file = JSON.stringify(animation, shorten);
    const before = await readFile(path, "utf8").catch(() => undefined);
    if (before === file) continue;
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, file);
    log(`${path}: ${file.length} bytes`);
  }
}
