import { readdirSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { type Plugin, runnerImport } from "vite";

/** Leaves them out of the game, for browsers and phones alike. */
export function undrawnPictures(): Plugin {
  let undrawn: readonly string[] = [];
  return {
    name: "undrawn-pictures",
    apply: "build",
    async buildStart() {
      undrawn = await findUndrawnPictures();
    },
    writeBundle({ dir = "dist" }) {
      for (const picture of undrawn) rmSync(join(dir, picture), { force: true });
    },
  };
}

/** Skins have parts that no code reads: what only those name is drawn nowhere. */
export async function findUndrawnPictures(): Promise<string[]> {
  const { GameThemes } = await load<typeof import("../src/skins/game-themes")>("src/skins/game-themes.ts");
  const { soonNeeded } = await load<typeof import("../src/puzzle/canvas/game-resources")>(
    "src/puzzle/canvas/game-resources.ts",
  );
  const code = readdirSync("src", { recursive: true, encoding: "utf8" })
    .filter((file) => /\.(tsx?|css)$/.test(file) && !/^skins|\.test\./.test(file))
    .map((file) => readFileSync(join("src", file), "utf8"))
    .join("\n");
  const parts = [...GameThemes.themes.values()].flatMap((skin) => Object.entries(skin));
  const readParts = parts.filter(([name]) => new RegExp(`\\b${name}\\b`).test(code));
  const drawn = new Set([...soonNeeded, ...picturesIn(code), ...picturesIn(JSON.stringify(readParts))]);
  return picturesIn(JSON.stringify(parts)).filter((picture) => !drawn.has(picture));
}

const load = async <Code>(file: string): Promise<Code> =>
  (await runnerImport<Code>(`./${file}`, { configFile: false })).module;

const picturesIn = (text: string) => text.match(/assets\/images\/[\w/]+\.\w+/g) ?? [];
