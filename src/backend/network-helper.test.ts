import { afterEach, expect, test, vi } from "vitest";
import { NetworkHelper } from "./network-helper";

const info = { name: "Ada", cc: "", avt: "", attr: 0, ver: "1", lInfo: { level: 0, cups: 0 } };
const upload = { scores: { all: 50 }, delta: false, info };

afterEach(() => vi.unstubAllGlobals());

/** A server that accepts one token, and the requests that it receives. */
function setUp(accepted: string) {
  const heard: string[] = [];
  let token = "old";
  const logEvent = vi.fn();
  const network = new NetworkHelper({ address: "https://play.example", appId: "nuvetta" }, { logEvent });
  const logIn = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    heard.push("login");
    token = "new";
  });
  network.setApiToken(() => token, logIn);
  vi.stubGlobal("fetch", async (address: string, { headers }: { headers: Record<string, string> }) => {
    const { pathname } = new URL(address);
    heard.push(`${pathname.split("/").at(-1)} with ${headers["X-ACCESS-TOKEN"]}`);
    return headers["X-ACCESS-TOKEN"] === accepted
      ? Response.json({ data: {} })
      : Response.json({ error: {} }, { status: 401 });
  });
  return { network, heard, logIn, logEvent };
}

test("a refused token costs one login and one retry, and isn't reported to analytics", async () => {
  const { network, heard, logEvent } = setUp("new");
  expect(await network.uploadScore(upload)).toEqual({});
  expect(logEvent).not.toHaveBeenCalled();
  expect(heard).toEqual(["score with old", "login", "score with new"]);
});

test("a second refusal ends the call, and is reported once", async () => {
  const { network, heard, logEvent } = setUp("none of them");
  await expect(network.uploadScore(upload)).rejects.toThrow("401");
  expect(logEvent.mock.calls).toEqual([["dio_err", expect.objectContaining({ http_code: 401 })]]);
  expect(heard).toEqual(["score with old", "login", "score with new"]);
});

test("simultaneous calls share one login, and calls made during it wait", async () => {
  const { network, heard, logIn } = setUp("new");
  const first = Promise.all([network.uploadScore(upload), network.getUserCount(["all"])]);
  await vi.waitFor(() => expect(logIn).toHaveBeenCalled());
  await Promise.all([first, network.getRankList(["all"])]);
  expect(heard.slice(0, 3)).toEqual(["score with old", "count with old", "login"]);
  expect(heard.slice(3).sort()).toEqual(["by-rank with new", "count with new", "score with new"]);
});

test("a login that fails ends the call, and the next call tries again", async () => {
  const { network, heard, logIn } = setUp("new");
  logIn.mockRejectedValueOnce(new Error("offline"));
  await expect(network.uploadScore(upload)).rejects.toThrow("offline");
  await network.uploadScore(upload);
  expect(heard).toEqual(["score with old", "score with old", "login", "score with new"]);
});
