/*
 * Renders each sound to an MP3 file in the audio folder. Every sound is mixed and encoded on each
 * run, since only the finished bytes tell whether its file has changed.
 */
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { encodeMp3 } from "./mp3.mjs";
import { sounds } from "./sounds.mjs";
import { mix } from "./studio.mjs";

const quality = 5;

/** Writes the sounds that have changed. */
export async function render({ outputFolder, log }) {
  const folder = join(outputFolder, "audio");
  await mkdir(folder, { recursive: true });
  for (const [name, sound] of Object.entries(sounds)) {
    const path = join(folder, `${name}.mp3`);
    const file = await encodeMp3(mix(sound), quality);
    // A file that can't be read counts as missing and is written.
    const before = await readFile(path).catch(() => undefined);
    if (before?.equals(file)) continue;
    await writeFile(path, file);
    log(`${path}: ${file.length} bytes`);
  }
}
