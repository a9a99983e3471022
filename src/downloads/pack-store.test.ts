/*
 * Checks that a pack's address is worked out anew for each try, not once when its handler is
 * created. A stubbed fetch notes the host of each request and answers 404, so both tries fail and
 * the site can change between them.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { PackFiles } from "./pack-files";
import { PackStore } from "./pack-store";

test("a pack that has moved since the last try is requested at its new address", async () => {
  const asked: string[] = [];
  vi.stubGlobal("fetch", async (address: string) => {
    asked.push(new URL(address).hostname);
    return new Response("", { status: 404 });
  });
  let site = "https://old.example";
  const store = new PackStore(
    { remote: "activity", local: "activity_asset" },
    {
      remoteConfig: { read: () => ({ replace: [site] }) as never },
      files: new PackFiles({ read: async () => undefined, write: async () => {} }, vi.fn()),
      isNetworkConnected: async () => true,
      analytics: { logEvent() {}, logUserAction() {} },
      clock: new ManualClock(),
      reportError: vi.fn(),
    },
  );
  const pack = store.load({ id: "1", length: 1 });
  // The call to load has already started a download, so this joins it and adds no request of its
  // own.
  await pack.start();
  site = "https://new.example";
  await pack.start();
  expect(asked).toEqual(["old.example", "new.example"]);
});
