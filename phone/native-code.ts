import { readFileSync, rmSync, writeFileSync } from "node:fs";
import { preferenceKeys } from "../src/storage/preference-keys";

/** What differs in the code of `native/` from one project to the next, by the words that stand for it there. */
const words = {
  ANSWERED: preferenceKeys.acceptPrivacy.name,
  REFUSED: preferenceKeys.refusedReports.name,
};

/** Puts code of our own into a folder of a project, or takes it out. */
export function copyCode(name: string, folder: string, isThere: boolean, javaPackage = ""): void {
  const file = `${folder}/${name}`;
  if (!isThere) {
    rmSync(file, { force: true });
    return;
  }
  const code = readFileSync(`phone/native/${name}`, "utf8");
  const changes = Object.entries({ ...words, PACKAGE: javaPackage });
  writeFileSync(
    file,
    changes.reduce((text, [word, value]) => text.replace(word, value), code),
  );
}
