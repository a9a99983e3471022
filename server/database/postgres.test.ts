/*
 * Tests the timeouts of `openPostgres` against a real server and against connections that never
 * answer. A proxy between the pool and the server can fall silent, which forces the pool to give
 * up its connections and open others. Tests that need the server are skipped if `startPostgres`
 * returns none; the last one needs only a listener.
 */
import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";
import { join } from "node:path";
import { afterAll, expect, onTestFinished, test, vi } from "vitest";
import { startPostgres } from "../../tests/support/postgres-server";
import { openPostgres } from "./postgres";

const postgres = startPostgres();
afterAll(() => postgres?.stop());

/** A proxy in front of the database. After `fallSilent`, its current connections stay open, but transfer nothing. */
async function openProxy(database: string) {
  // The server is reached through a Unix socket, whose folder is the `host` parameter of its
  // address.
  const folder = new URL(database).searchParams.get("host") ?? "";
  const ends: Socket[] = [];
  const proxy = createServer((near) => {
    const far = connect(join(folder, ".s.PGSQL.5432"));
    // Without a listener, a socket's error event would be thrown as an uncaught exception.
    for (const end of [near, far]) ends.push(end.on("error", () => {}));
    near.pipe(far).pipe(near);
  }).listen(0, "127.0.0.1");
  await once(proxy, "listening");
  onTestFinished(() => {
    for (const end of ends) end.destroy();
    proxy.close();
  });
  const { port } = proxy.address() as AddressInfo;
  return {
    address: `postgres://postgres@127.0.0.1:${port}/postgres`,
    fallSilent: () => {
      // Neither side sees an error or an end, so only a timeout can reveal the silence. Later
      // connections get pipes of their own and work.
      for (const end of ends) end.unpipe();
    },
  };
}

test.skipIf(!postgres)(
  "connections that stop answering are replaced, but a change may take long",
  async () => {
    const proxy = await openProxy(postgres?.address ?? "");
    const timeout = 500;
    const database = openPostgres(proxy.address, timeout);
    // A pool of pg has ten connections by default, so thirty queries at once occupy all of them.
    const ask = () => Array.from({ length: 30 }, () => database.query("select 1"));
    await vi.waitFor(() => Promise.all(ask()));

    proxy.fallSilent();
    const answers = await Promise.allSettled(ask());
    expect(answers.map(({ status }) => status)).toContain("rejected");
    await vi.waitFor(() => Promise.all(ask()));

    // Sleeps for 0.75 seconds, longer than the timeout of queries: changes use another pool, with
    // a limit of an hour.
    await database.change(`select pg_sleep(${(timeout * 1.5) / 1000})`);
    await database.close();
  },
);

test.skipIf(!postgres)("a query that takes too long is also cancelled on the server", async () => {
  const database = openPostgres(postgres?.address ?? "", 500);
  await expect(database.query("select pg_sleep(600)")).rejects.toThrow("timeout");
  // The pattern has no % at its end, so this query, whose own text ends with a quote, doesn't find
  // itself.
  const sleeping = "select 1 from pg_stat_activity where state = 'active' and query like '%pg_sleep(600)'";
  await vi.waitFor(async () => expect(await database.query(sleeping)).toEqual([]));
  await database.close();
});

test("connecting to a database that never answers fails", async () => {
  // Accepts connections but never replies to the first message of the protocol.
  const mute = createServer().listen(0, "127.0.0.1");
  await once(mute, "listening");
  const { port } = mute.address() as AddressInfo;
  const database = openPostgres(`postgres://postgres@127.0.0.1:${port}/postgres`, 100);
  await expect(database.query("select 1")).rejects.toThrow("timeout");
  await database.close();
  mute.close();
});
