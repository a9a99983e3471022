import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";
import { join } from "node:path";
import { afterAll, expect, onTestFinished, test, vi } from "vitest";
import { startPostgres } from "../../tests/support/postgres-server";
import { openPostgres } from "./postgres";

const postgres = startPostgres();
afterAll(() => postgres?.stop());

/** A network on the way to the database. Connections that fall silent stay open, but carry nothing. */
async function openNetwork(database: string) {
  const folder = new URL(database).searchParams.get("host") ?? "";
  const ends: Socket[] = [];
  const network = createServer((near) => {
    const far = connect(join(folder, ".s.PGSQL.5432"));
    for (const end of [near, far]) ends.push(end.on("error", () => {}));
    near.pipe(far).pipe(near);
  }).listen(0, "127.0.0.1");
  await once(network, "listening");
  onTestFinished(() => {
    for (const end of ends) end.destroy();
    network.close();
  });
  const { port } = network.address() as AddressInfo;
  return {
    address: `postgres://postgres@127.0.0.1:${port}/postgres`,
    fallSilent: () => {
      for (const end of ends) end.unpipe();
    },
  };
}

test.skipIf(!postgres)("connections that fall silent are replaced, but a change may take long", async () => {
  const network = await openNetwork(postgres?.address ?? "");
  const patience = 500;
  const database = openPostgres(network.address, patience);
  const ask = () => Array.from({ length: 30 }, () => database.query("select 1"));
  await vi.waitFor(() => Promise.all(ask()));

  network.fallSilent();
  const answers = await Promise.allSettled(ask());
  expect(answers.map(({ status }) => status)).toContain("rejected");
  await vi.waitFor(() => Promise.all(ask()));

  await database.change(`select pg_sleep(${(patience * 1.5) / 1000})`);
  await database.close();
});

test.skipIf(!postgres)("a query that takes too long ends on the server, too", async () => {
  const database = openPostgres(postgres?.address ?? "", 500);
  await expect(database.query("select pg_sleep(600)")).rejects.toThrow("timeout");
  const sleeping = "select 1 from pg_stat_activity where state = 'active' and query like '%pg_sleep(600)'";
  await vi.waitFor(async () => expect(await database.query(sleeping)).toEqual([]));
  await database.close();
});

test("a database that never answers is an error", async () => {
  const mute = createServer().listen(0, "127.0.0.1");
  await once(mute, "listening");
  const { port } = mute.address() as AddressInfo;
  const database = openPostgres(`postgres://postgres@127.0.0.1:${port}/postgres`, 100);
  await expect(database.query("select 1")).rejects.toThrow("timeout");
  await database.close();
  mute.close();
});
