/*
 * Holds the imports between the folders of src/ against the order in layers.mjs, and fails with
 * exit code 1 if one leads sideways or upwards. A folder missing from the list is a fault for each
 * of its files, whose imports are then not read.
 */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, normalize, sep } from "node:path";
import { layers } from "./layers.mjs";

const layerOf = new Map(layers.flatMap((folders, layer) => folders.map((folder) => [folder, layer])));

const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter(
  (file) => file.includes(sep) && /\.tsx?$/.test(file),
);

const faults = files.flatMap((file) => {
  const folder = file.split(sep)[0];
  if (!layerOf.has(folder)) return [`src/${file}: scripts/layers.mjs doesn't list the folder ${folder}`];
  // Only paths that start with a dot count, so packages are ignored; import("./x") matches as
  // well.
  const imports = readFileSync(join("src", file), "utf8").matchAll(/(?:from|import)\s*\(?\s*"(\.[^"]+)"/g);
  // From kit/a.ts, "../base/b" becomes base/b, so the target is base.
  return [...imports]
    .map(([, path]) => normalize(join(dirname(file), path)).split(sep)[0])
    .filter(
      (target) => target !== folder && layerOf.has(target) && layerOf.get(target) >= layerOf.get(folder),
    )
    .map((target) => `src/${file}: ${folder} may not import from ${target}`);
});

for (const fault of faults) console.error(fault);
console.log(`${files.length} files in ${layers.length} layers, ${faults.length} forbidden imports`);
process.exit(faults.length > 0 ? 1 : 0);
