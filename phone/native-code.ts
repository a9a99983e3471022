import { readFileSync, rmSync, writeFileSync } from "node:fs";
import { preferenceKeys } from "../src/storage/preference-keys";

/** Placeholders in the code in `native/`, with their values. */
const placeholders = {
  ANSWERED: preferenceKeys.acceptPrivacy.name,
  REFUSED: preferenceKeys.refusedReports.name,
};

/** Copies a file of our own code into a project, or removes it. */
export function copyCode(name: string, folder: string, isThere: boolean, javaPackage = ""): void {
  const file = `${folder}/${name}`;
  if (!isThere) {
    rmSync(file, { force: true });
    return;
  }
  const code = readFileSync(`phone/native/${name}`, "utf8");
  const changes = Object.entries({ ...placeholders, PACKAGE: javaPackage });
  writeFileSync(
    file,
    changes.reduce((text, [placeholder, value]) => text.replace(placeholder, value), code),
  );
}
