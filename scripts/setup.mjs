import { spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { existsSync, readdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { delimiter, join, resolve } from "node:path";
import { brotliDecompressSync } from "node:zlib";

/** @returns {never} */
export function giveUp(reason) {
  console.error(reason);
  process.exit(1);
}

/** Ends all when the command fails: it has said why. */
export function run(command, ...parameters) {
  const { status, error } = spawnSync(command, parameters, {
    stdio: "inherit",
    shell: process.platform === "win32",
  });
  if (error) giveUp(`${command} can't be started: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}

/** Runs all at a time. Each shows what it says when it has ended, and one that fails ends all when the others are done. */
export async function runTogether(...commands) {
  const codes = await Promise.all(
    commands.map(async ([command, ...parameters]) => {
      const child = spawn(command, parameters, { shell: process.platform === "win32" });
      const said = [];
      for (const stream of [child.stdout, child.stderr]) stream.on("data", (text) => said.push(text));
      const [code] = await once(child, "close");
      process.stdout.write(Buffer.concat(said));
      return code ?? 1;
    }),
  );
  const failed = codes.find((code) => code !== 0);
  if (failed) process.exit(failed);
}

/** Installs a folder's packages unless exactly those of its lock file are there. */
export function installPackages(folder = ".") {
  const installed = join(folder, "node_modules/.package-lock.json");
  const wanted = packagesOf(join(folder, "package-lock.json"));
  if (existsSync(installed) && packagesOf(installed) === wanted) return;
  // Hosts for Node.js leave out what the build needs, unless they are told to.
  run("npm", "ci", "--prefix", folder, "--include=dev", "--no-audit", "--no-fund", "--loglevel=error");
}

/** The versions of the packages that belong on this kind of machine. */
function packagesOf(file) {
  const { packages } = JSON.parse(readFileSync(file, "utf8"));
  return Object.entries(packages)
    .filter(([path, { optional }]) => path && !optional)
    .map(([path, { version }]) => `${path}@${version}`)
    .sort()
    .join();
}

/** It needs half the time for a page that a Chromium with windows does. */
const windowless = "chromium-headless-shell";

/** The browser for the tests: CHROMIUM, or the quickest one on the path. */
export function findChromium() {
  const found = process.env.CHROMIUM || browserOnPath();
  if (!found) giveUp("The browser tests need chromium: install it, or name its program in CHROMIUM");
  return found;
}

/** What the tests want of Debian's packages: a browser, and PostgreSQL for those of the server. Goes on by itself. */
export async function installSystemPackages() {
  const install = (packages) => `apt-get install -y -qq --no-install-recommends ${packages}`;
  const missing = [];
  if (!process.env.CHROMIUM && !browserOnPath([windowless])) {
    missing.push(install(`${windowless} fonts-liberation`));
    if (!browserOnPath()) missing.push(`command -v ${windowless} || ${install("chromium")}`);
  }
  if (!findPostgres()) missing.push(install("postgresql"));
  if (missing.length === 0 || process.getuid?.() !== 0) return;
  const script = ["apt-get update -qq", ...missing].join("\n");
  await once(spawn("sh", ["-c", script], { stdio: "ignore", timeout: 300_000 }), "close");
}

/** The oldest Chromium that plays the game. It comes in a package, for Linux on PCs alone: elsewhere there is none. */
export function installOldestChromium() {
  if (process.platform !== "linux" || process.arch !== "x64") return undefined;
  installPackages("tests/oldest-browser");
  const program = "tests/oldest-browser/node_modules/@sparticuz/chromium/bin/chromium";
  if (!existsSync(program)) {
    const unpacked = brotliDecompressSync(readFileSync(`${program}.br`));
    writeFileSync(`${program}.part`, unpacked, { mode: 0o755 });
    renameSync(`${program}.part`, program);
  }
  // Another Chromium from Debian has brought the libraries along, but not every browser does.
  const lacksLibraries = () => spawnSync(program, ["--version"]).status === 127;
  if (lacksLibraries() && process.getuid?.() === 0) run("apt-get", "install", "-y", "-qq", "libnss3");
  if (lacksLibraries()) giveUp("The tests in the oldest Chromium need the library libnss3: install it");
  return resolve(program);
}

const pathFolders = () => (process.env.PATH ?? "").split(delimiter);

const browserOnPath = (names = [windowless, "chromium", "chromium-browser", "google-chrome", "chrome"]) =>
  names.flatMap((name) => pathFolders().map((folder) => join(folder, name))).find((file) => existsSync(file));

/** Where PostgreSQL's programs are; nothing where the machine has none. Debian keeps them off the path. */
export function findPostgres() {
  const debian = "/usr/lib/postgresql";
  const versions = existsSync(debian) ? readdirSync(debian) : [];
  return [...pathFolders(), ...versions.map((version) => join(debian, version, "bin"))].find((folder) =>
    ["initdb", "pg_ctl"].every((program) => existsSync(join(folder, program))),
  );
}
