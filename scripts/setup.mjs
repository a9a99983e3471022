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

/** Ends the process if the command fails, which has printed the reason. */
export function run(command, ...parameters) {
  const { status, error } = spawnSync(command, parameters, {
    stdio: "inherit",
    shell: process.platform === "win32",
  });
  if (error) giveUp(`${command} can't be started: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}

/** Runs commands in parallel, and prints the output of each when it ends. If one fails, the process ends after the last. */
export async function runTogether(...commands) {
  const codes = await Promise.all(
    commands.map(async ([command, ...parameters]) => {
      const child = spawn(command, parameters, { shell: process.platform === "win32" });
      const output = [];
      for (const stream of [child.stdout, child.stderr]) stream.on("data", (text) => output.push(text));
      const [code] = await once(child, "close");
      process.stdout.write(Buffer.concat(output));
      return code ?? 1;
    }),
  );
  const failed = codes.find((code) => code !== 0);
  if (failed) process.exit(failed);
}

/** Installs a folder's packages, unless those in its lock file are already installed. */
export function installPackages(folder = ".") {
  const installed = join(folder, "node_modules/.package-lock.json");
  const wanted = packagesOf(join(folder, "package-lock.json"));
  if (existsSync(installed) && packagesOf(installed) === wanted) return;
  // Many hosting services set NODE_ENV=production, which would leave out the build's packages.
  run("npm", "ci", "--prefix", folder, "--include=dev", "--no-audit", "--no-fund", "--loglevel=error");
}

/** The packages of a lock file with their versions. Optional ones depend on the machine, and don't count. */
function packagesOf(file) {
  const { packages } = JSON.parse(readFileSync(file, "utf8"));
  return Object.entries(packages)
    .filter(([path, { optional }]) => path && !optional)
    .map(([path, { version }]) => `${path}@${version}`)
    .sort()
    .join();
}

/** Needs half as much time for a page as a full Chromium. */
const headless = "chromium-headless-shell";

/** The browser for the tests: CHROMIUM, or the fastest one on the path. */
export function findChromium() {
  const found = process.env.CHROMIUM || browserOnPath();
  if (!found) giveUp("The browser tests need chromium: install it, or set CHROMIUM to its path");
  return found;
}

/** On Debian, as root, installs what the tests need: a browser, and PostgreSQL for the server's tests. */
export async function installSystemPackages() {
  const install = (packages) => `apt-get install -y -qq --no-install-recommends ${packages}`;
  const missing = [];
  if (!process.env.CHROMIUM && !browserOnPath([headless])) {
    missing.push(install(`${headless} fonts-liberation`));
    if (!browserOnPath()) missing.push(`command -v ${headless} || ${install("chromium")}`);
  }
  if (!findPostgres()) missing.push(install("postgresql"));
  if (missing.length === 0 || process.getuid?.() !== 0) return;
  const script = ["apt-get update -qq", ...missing].join("\n");
  await once(spawn("sh", ["-c", script], { stdio: "ignore", timeout: 300_000 }), "close");
}

/** Installs the oldest supported Chromium. Returns `undefined` except on Linux on x64: there is no package for others. */
export function installOldestChromium() {
  if (process.platform !== "linux" || process.arch !== "x64") return undefined;
  installPackages("tests/oldest-browser");
  const program = "tests/oldest-browser/node_modules/@sparticuz/chromium/bin/chromium";
  if (!existsSync(program)) {
    const unpacked = brotliDecompressSync(readFileSync(`${program}.br`));
    writeFileSync(`${program}.part`, unpacked, { mode: 0o755 });
    renameSync(`${program}.part`, program);
  }
  // Installing Debian's Chromium also installs this library, but not every browser needs it.
  const lacksLibraries = () => spawnSync(program, ["--version"]).status === 127;
  if (lacksLibraries() && process.getuid?.() === 0) run("apt-get", "install", "-y", "-qq", "libnss3");
  if (lacksLibraries()) giveUp("The tests in the oldest Chromium need the library libnss3: install it");
  return resolve(program);
}

const pathFolders = () => (process.env.PATH ?? "").split(delimiter);

const browserOnPath = (names = [headless, "chromium", "chromium-browser", "google-chrome", "chrome"]) =>
  names.flatMap((name) => pathFolders().map((folder) => join(folder, name))).find((file) => existsSync(file));

/** The folder with PostgreSQL's programs, or `undefined` if it isn't installed. Debian doesn't put them on the path. */
export function findPostgres() {
  const debian = "/usr/lib/postgresql";
  const versions = existsSync(debian) ? readdirSync(debian) : [];
  return [...pathFolders(), ...versions.map((version) => join(debian, version, "bin"))].find((folder) =>
    ["initdb", "pg_ctl"].every((program) => existsSync(join(folder, program))),
  );
}
