import { createHash } from "node:crypto";
import { readFileSync, writeFileSync } from "node:fs";
import { replaced } from "./edit";

const file = "ios/App/App.xcodeproj/project.pbxproj";

/** Xcode identifies every entry by a hash. Ours depend on the name, so that the next run finds them. */
const idOf = (name: string): string =>
  createHash("sha256").update(name).digest("hex").slice(0, 24).toUpperCase();

/** Edits the project file, which Xcode always writes in the same format. */
export class XcodeProject {
  private text = readFileSync(file, "utf8");

  save(): void {
    writeFileSync(file, this.text);
  }

  /** Sets a build setting of the app, for debug and release builds. */
  set(setting: string, value: string): void {
    const line = `${setting} = ${value};`;
    this.text = this.text.replace(/buildSettings = \{\n.*?\n\t\t\t\};/gs, (settings) => {
      if (!settings.includes("PRODUCT_BUNDLE_IDENTIFIER")) return settings;
      const old = new RegExp(`\\t${setting} = .*;`);
      if (old.test(settings)) return settings.replace(old, () => `\t${line}`);
      return settings.replace("{\n", () => `{\n\t\t\t\t${line}\n`);
    });
  }

  /** Adds a file in the folder App/ to the app, or removes it. */
  include(name: string, isIncluded: boolean): void {
    const [id, inBuild] = [idOf(name), idOf(`${name} in the build`)];
    const lines = this.text.split("\n");
    this.text = lines.filter((line) => !line.includes(id) && !line.includes(inBuild)).join("\n");
    if (!isIncluded) return;
    const [phase, type] = name.endsWith(".swift")
      ? ["Sources", "sourcecode.swift"]
      : ["Resources", "text.plist.xml"];
    this.insert(
      /\/\* Begin PBXBuildFile section \*\/\n/,
      `\t\t${inBuild} /* ${name} in ${phase} */ = {isa = PBXBuildFile; fileRef = ${id} /* ${name} */; };\n`,
    );
    this.insert(
      /\/\* Begin PBXFileReference section \*\/\n/,
      `\t\t${id} /* ${name} */ = {isa = PBXFileReference; lastKnownFileType = ${type}; path = "${name}"; sourceTree = "<group>"; };\n`,
    );
    this.insert(
      /\/\* App \*\/ = \{\n\t\t\tisa = PBXGroup;\n\t\t\tchildren = \(\n/,
      `\t\t\t\t${id} /* ${name} */,\n`,
    );
    this.insert(
      new RegExp(`isa = PBX${phase}BuildPhase;\\n.*?files = \\(\\n`, "s"),
      `\t\t\t\t${inBuild} /* ${name} in ${phase} */,\n`,
    );
  }

  /** Adds a script to the end of each build, or removes it. */
  runLast(name: string, script: string, inputs: readonly string[], isRun: boolean): void {
    const id = idOf(name);
    this.text = this.text
      .replace(new RegExp(`\\t\\t${id} /\\*[^\\n]* = \\{\\n.*?\\n\\t\\t\\};\\n`, "s"), "")
      .replace(new RegExp(`\\t*${id} .*\\n`), "");
    if (!isRun) return;
    const quoted = (text: string) => `"${text.replaceAll('"', '\\"')}"`;
    this.insert(
      /\/\* Begin PBXShellScriptBuildPhase section \*\/\n/,
      `\t\t${id} /* ${name} */ = {
\t\t\tisa = PBXShellScriptBuildPhase;
\t\t\tbuildActionMask = 2147483647;
\t\t\tfiles = (
\t\t\t);
\t\t\tinputPaths = (
${inputs.map((input) => `\t\t\t\t${quoted(input)},\n`).join("")}\t\t\t);
\t\t\tname = ${quoted(name)};
\t\t\toutputPaths = (
\t\t\t);
\t\t\trunOnlyForDeploymentPostprocessing = 0;
\t\t\tshellPath = /bin/sh;
\t\t\tshellScript = ${quoted(script)};
\t\t};\n`,
    );
    this.insert(/buildPhases = \(\n(\t\t\t\t.*\n)*/, `\t\t\t\t${id} /* ${name} */,\n`);
  }

  private insert(behind: RegExp, lines: string): void {
    const [found = ""] = behind.exec(this.text) ?? [];
    this.text = replaced(this.text, [behind, found + lines]);
  }
}
