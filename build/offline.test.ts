import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import { soonNeeded } from "../src/puzzle/canvas/game-resources";
import { GameThemes } from "../src/skins/game-themes";
import { unshownPictures } from "./offline";

const picturesIn = (text: string) => text.match(/assets\/images\/[\w/]+\.\w+/g) ?? [];

test("a phone without a network has every picture that the game shows", () => {
  const code = readdirSync("src", { recursive: true, encoding: "utf8" })
    .filter((file) => /\.(tsx?|css)$/.test(file) && !/^skins|\.test\./.test(file))
    .map((file) => readFileSync(join("src", file), "utf8"))
    .join("\n");
  const shownParts = [...GameThemes.themes.values()]
    .flatMap((skin) => Object.entries(skin))
    .filter(([part]) => new RegExp(`\\b${part}\\b`).test(code));
  const shown = [...soonNeeded, ...picturesIn(code), ...picturesIn(JSON.stringify(shownParts))];

  expect(shown.length).toBeGreaterThan(100);
  expect(shown.filter((picture) => unshownPictures.test(picture))).toEqual([]);
});
