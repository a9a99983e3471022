import { execFileSync } from "node:child_process";
import { chownSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { findPostgres } from "../../scripts/setup.mjs";

interface PostgresServer {
  /** As in DATABASE_URL. */
  readonly address: string;
  stop(): void;
}

/** Starts a PostgreSQL server with an empty database. Returns `undefined` if PostgreSQL isn't installed. */
export function startPostgres(): PostgresServer | undefined {
  const programs = findPostgres();
  if (!programs) return undefined;

  const folder = mkdtempSync(join(tmpdir(), "postgres-"));
  // PostgreSQL refuses to run as root.
  const user = process.getuid?.() === 0 ? { uid: idOf("-u"), gid: idOf("-g") } : {};
  if (user.uid !== undefined) chownSync(folder, user.uid, user.gid);
  const run = (program: string, ...parameters: string[]) =>
    execFileSync(join(programs, program), ["-D", folder, ...parameters], {
      ...user,
      cwd: folder,
      stdio: "ignore",
    });

  run("initdb", "-U", "postgres", "-A", "trust", "-E", "UTF8", "--locale", "C", "--no-sync");
  run("pg_ctl", "start", "-w", "-o", `-k ${folder} -c listen_addresses='' -c max_connections=100`);
  return {
    address: `postgres://postgres@localhost/postgres?host=${folder}`,
    stop() {
      run("pg_ctl", "stop", "-m", "immediate");
      rmSync(folder, { recursive: true });
    },
  };
}

const idOf = (which: "-u" | "-g"): number =>
  Number(execFileSync("id", [which, "postgres"], { encoding: "utf8" }));
