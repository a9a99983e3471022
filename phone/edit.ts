import { readFileSync, writeFileSync } from "node:fs";

export function edit(file: string, change: (text: string) => string): void {
  const before = readFileSync(file, "utf8");
  const after = change(before);
  if (after !== before) writeFileSync(file, after);
}

/** Replaces text that must exist. If the template has changed, the code here has to change, too. */
export const replaced = (text: string, ...changes: readonly [RegExp, string][]): string =>
  changes.reduce((changed, [old, now]) => {
    if (!old.test(changed)) throw new Error(`The project has changed: nothing in it looks like ${old}`);
    return changed.replace(old, () => now);
  }, text);

/** How comments begin and end, by file extension. */
const comments: Record<string, readonly [string, string]> = {
  gradle: ["// ", ""],
  java: ["// ", ""],
  swift: ["// ", ""],
  pro: ["# ", ""],
  Podfile: ["# ", ""],
  xml: ["<!-- ", " -->"],
};

/**
 * Inserts lines after a place in a file that developers may also edit. The next run finds them by the comments around
 * them, and replaces them. Without new lines, the old ones are removed.
 */
export function writeOwnPart(file: string, name: string, place: string, lines: string): void {
  const [open, close] = comments[file.replace(/.*[./]/, "")] ?? ["", ""];
  const indent = /^\s*/.exec(lines)?.[0];
  const begin = `${open}Begin of ${name}: npm run phone writes it anew${close}`;
  const end = `${open}End of ${name}${close}`;
  edit(file, (text) => {
    const rest = text.replace(new RegExp(`\\n *${begin}\\n.*?${end}`, "s"), "");
    if (!lines) return rest;
    const after = rest.indexOf(place) + place.length;
    if (after < place.length) throw new Error(`${file} has changed: ${name} would stand behind ${place}`);
    return `${rest.slice(0, after)}\n${indent}${begin}\n${lines}\n${indent}${end}${rest.slice(after)}`;
  });
}
