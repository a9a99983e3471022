import { existsSync, readFileSync } from "node:fs";
import { SourceMap } from "node:module";
import { createInterface } from "node:readline";

/** Such as "https://play.example/assets/game-1a2b3c4d.js:2:3456" in a stack trace, or only the end of it. */
const builtPlace = /[^\s(@]*assets\/([\w-]+\.js):(\d+):(\d+)/;

/** Replaces the position in a built file with the source position, and adds the source line. */
function trace(text) {
  const [place, file, line, column] = text.match(builtPlace) ?? [];
  if (!place) return text;
  const name = `maps/${file}.map`;
  if (!existsSync(name)) return `${text}  (there is no ${name})`;
  const map = JSON.parse(readFileSync(name, "utf8"));
  const found = new SourceMap(map).findEntry(Number(line) - 1, Number(column) - 1);
  // Code that the build itself added has no source.
  if (!("originalSource" in found && found.originalSource)) return text;
  const { originalSource: source, originalLine, originalColumn } = found;
  const code = map.sourcesContent[map.sources.indexOf(source)].split("\n")[originalLine];
  // Minified packages have very long lines.
  const begin = code.trim().slice(0, 100);
  return `${text.replace(place, `${source}:${originalLine + 1}:${originalColumn + 1}`)}  ${begin}`;
}

for await (const text of createInterface(process.stdin)) console.log(trace(text));
