import { existsSync, readFileSync } from "node:fs";
import { SourceMap } from "node:module";
import { createInterface } from "node:readline";

/** "https://play.example/assets/game-1a2b3c4d.js:2:3456", as stack traces have it, or only its end. */
const builtPlace = /[^\s(@]*assets\/([\w-]+\.js):(\d+):(\d+)/;

/** Leads a line of a stack trace from the built file to the code, and shows that as it was in this build. */
function trace(text) {
  const [place, file, line, column] = text.match(builtPlace) ?? [];
  if (!place) return text;
  const name = `maps/${file}.map`;
  if (!existsSync(name)) return `${text}  (there is no ${name})`;
  const map = JSON.parse(readFileSync(name, "utf8"));
  const found = new SourceMap(map).findEntry(Number(line) - 1, Number(column) - 1);
  // What the build itself has added comes from nowhere.
  if (!("originalSource" in found && found.originalSource)) return text;
  const { originalSource: source, originalLine, originalColumn } = found;
  const code = map.sourcesContent[map.sources.indexOf(source)].split("\n")[originalLine];
  // Some packages come as one long line.
  const begin = code.trim().slice(0, 100);
  return `${text.replace(place, `${source}:${originalLine + 1}:${originalColumn + 1}`)}  ${begin}`;
}

for await (const text of createInterface(process.stdin)) console.log(trace(text));
