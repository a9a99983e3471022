/*
 * Finds the relative imports in the folders of src/ that lead to another folder on the same floor
 * or a higher one. The faults are gathered first, then printed and counted, and a single one makes
 * the exit code 1.
 */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, normalize, sep } from "node:path";
import { floors } from "./floors.mjs";

/**
 * A folder's floor is its index in the list: base is 0, storage and texts are both 2.
 */
const floorOf = new Map(floors.flatMap((folders, floor) => folders.map((folder) => [folder, floor])));

/**
 * Files directly in src/ belong to no folder and are skipped.
 */
const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter(
  (file) => file.includes(sep) && /\.tsx?$/.test(file),
);

const faults = files.flatMap((file) => {
  const folder = file.split(sep)[0];
  if (!floorOf.has(folder)) return [`src/${file}: the folder ${folder} stands on no floor`];
  const imports = readFileSync(join("src", file), "utf8").matchAll(/(?:from|import)\s*\(?\s*"(\.[^"]+)"/g);
  return [...imports]
    .map(([, path]) => normalize(join(dirname(file), path)).split(sep)[0])
    .filter(
      (target) => target !== folder && floorOf.has(target) && floorOf.get(target) >= floorOf.get(folder),
    )
    .map((target) => `src/${file}: ${folder} may not import from ${target}`);
});

for (const fault of faults) console.error(fault);
console.log(`${files.length} files on ${floors.length} floors, ${faults.length} imports against the map`);
process.exit(faults.length > 0 ? 1 : 0);
