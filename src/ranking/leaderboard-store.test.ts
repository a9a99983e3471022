import type { FastifyInstance } from "fastify";
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { createBackend } from "../../server/backend";
import type { Database } from "../../server/database/database";
import { openEmbedded } from "../../server/database/embedded";
import { migrate } from "../../server/database/migrate";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { failTest, storedTextsOn } from "../../tests/support/preferences-on";
import { NetworkHelper } from "../backend/network-helper";
import { UserStore } from "../backend/user-store";
import { day } from "../base/clock";
import { RankingStore } from "../player/ranking-store";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { LeaderboardService } from "./leaderboard-service";
import { LeaderboardStore } from "./leaderboard-store";

const clock = new ManualClock(new Date("2024-05-07T12:00").getTime());
let database: Database;
let server: FastifyInstance;
let isReachable = true;
/** The calls to the leaderboards. */
let heard: { path: string; boards: string[]; scores?: number[]; delta?: boolean }[] = [];

beforeAll(async () => {
  database = await openEmbedded();
  await migrate(database);
  server = await createBackend(database, { clock });
  vi.stubGlobal("fetch", async (address: string, { method, headers, body }: Record<string, never>) => {
    if (!isReachable) throw new TypeError("Failed to fetch");
    const { pathname, searchParams } = new URL(address, "http://localhost");
    const {
      boardList: boards = searchParams.getAll("boardList"),
      scoreList: scores,
      delta,
    } = JSON.parse(body ?? "{}");
    if (boards.length > 0) heard.push({ path: pathname.split("/").at(-1) ?? "", boards, scores, delta });
    const response = await server.inject({
      method,
      url: address,
      headers,
      ...(body ? { payload: body } : {}),
    });
    return new Response(response.body, { status: response.statusCode });
  });
});
afterEach(() => {
  heard = [];
  isReachable = true;
});
afterAll(() => vi.unstubAllGlobals());

/** A phone in this country, whose stored data survives between runs. */
class Phone {
  private readonly texts: MemoryTexts;
  private readonly secrets = new MemoryTexts();
  readonly reports: unknown[] = [];

  constructor(
    private readonly country: string,
    stored: Record<string, object> = {},
  ) {
    this.texts = new MemoryTexts(
      Object.fromEntries(Object.entries(stored).map(([name, value]) => [name, JSON.stringify(value)])),
    );
  }

  async start() {
    const { country, reports } = this;
    const reportError = (_: unknown, reason?: string) => void reports.push(reason);
    const preferences = SharedPreferenceHelper.create(
      storedTextsOn(this.texts),
      storedTextsOn(this.secrets),
      clock,
      failTest,
    );
    const ranking = new RankingStore(preferences, clock, Math.random);
    const analytics = { logEvent() {}, logUserAction() {}, setUserId() {}, setUserProperty() {} };
    const network = new NetworkHelper({ address: "", appId: "nuvetta" }, analytics);
    const users = new UserStore({
      network,
      messaging: { getToken: async () => undefined },
      device: { getDeviceInfo: async () => ({}) as never },
      preferences,
      analytics,
      reportError,
    });
    const settings = { isDebug: false };
    const service = new LeaderboardService({ network, settings, clock, country });
    const app = { state: "resumed" as const };
    await ranking.ready;
    const boards = new LeaderboardStore({
      service,
      users,
      ranking,
      app,
      clock,
      country,
      reportError,
    });
    return { ranking, boards };
  }
}

const seen = ({ rankingEndless }: LeaderboardStore) =>
  rankingEndless.world.all.map(({ ranking, userName, userIcon, countryCode, score }) =>
    [ranking, userName, userIcon, countryCode, score].join(" "),
  );
const uploads = () => heard.filter(({ path, delta }) => path === "score" && !delta);

test("players of two countries see each other's score, name and avatar after their games", async () => {
  const ada = await new Phone("de").start();
  ada.ranking.updateNickname("Ada", "avatar_3.webp");
  ada.ranking.updateScoreAndLevel(700);
  await vi.waitFor(() => expect(seen(ada.boards)).toEqual(["1 Ada avatar_3.webp de 700"]));

  const bo = await new Phone("us").start();
  bo.ranking.updateNickname("Bo", "avatar_9.webp");
  bo.ranking.updateScoreAndLevel(900);
  const both = ["1 Bo avatar_9.webp us 900", "2 Ada avatar_3.webp de 700"];
  await vi.waitFor(() => expect(seen(bo.boards)).toEqual(both));

  heard = [];
  ada.ranking.updateNickname("Ada L.", "avatar_3.webp");
  await vi.waitFor(() => expect(seen(ada.boards)).toEqual([both[0], "2 Ada L. avatar_3.webp de 700"]));
  expect(heard.filter(({ path }) => path === "score")).toEqual([
    {
      path: "score",
      boards: ["all", "w@#20240513", "m@#20240601", "c_de", "cw_de@#20240513", "cm_de@#20240601"],
      scores: [0, 0, 0, 0, 0, 0],
      delta: true,
    },
  ]);
});

test("opening the leaderboards while they are loading sends no second request", async () => {
  const { boards } = await new Phone("at").start();
  const lists = () => heard.filter(({ path }) => path === "by-rank").length;
  await vi.waitFor(() => expect(lists()).toBe(1));
  await boards.refresh();
  expect([lists(), heard.at(-1)?.path]).toEqual([1, "count"]);
});

test("only what the server doesn't have yet is sent", async () => {
  const history = {
    highest: { startTime: "2024-01-01", score: 9000 },
    month: { startTime: "2024-05-02", score: 4000 },
    week: { startTime: "2024-05-07", score: 1200 },
  };
  const phone = new Phone("us", { local_firestore_user_v1: { user_name: "Cem", history } });
  const { ranking } = await phone.start();
  await vi.waitFor(() => expect(uploads()).toHaveLength(1));
  expect(uploads()[0]).toMatchObject({
    boards: ["all", "c_us", "m@#20240601", "cm_us@#20240601", "w@#20240513", "cw_us@#20240513"],
    scores: [9000, 9000, 4000, 4000, 1200, 1200],
    delta: false,
  });
  await vi.waitFor(() => expect(heard.at(-1)?.path).toBe("count"));

  clock.wind(7 * day);
  ranking.updateScoreAndLevel(3000);
  await vi.waitFor(() => expect(uploads()).toHaveLength(2));
  expect(uploads()[1]).toMatchObject({ boards: ["w@#20240520", "cw_us@#20240520"], scores: [3000, 3000] });
  clock.wind(-7 * day);
});

test("a best that can't reach the server is sent later, in this run or the next one", async () => {
  const phone = new Phone("fr");
  const first = await phone.start();
  await vi.waitFor(() => expect(heard.at(-1)?.path).toBe("count"));
  const untilOutOfReach = (isOut: boolean) => vi.waitFor(() => expect(first.boards.isOutOfReach).toBe(isOut));
  isReachable = false;
  first.ranking.updateScoreAndLevel(100);
  await untilOutOfReach(true);
  expect(phone.reports).toEqual([expect.stringMatching(/^updateUser:./), "_getRankingData err:"]);
  isReachable = true;
  clock.wind(300_000);
  await vi.waitFor(() => expect(seen(first.boards).at(-1)).toMatch(/ fr 100$/));

  await untilOutOfReach(false);
  isReachable = false;
  first.ranking.updateScoreAndLevel(200);
  await untilOutOfReach(true);
  isReachable = true;
  const second = await phone.start();
  await vi.waitFor(() => expect(seen(second.boards).filter((row) => row.includes(" fr "))).toHaveLength(1));
  expect(seen(second.boards).at(-1)).toMatch(/ fr 200$/);
});

test("a server that has lost everything gets the player's bests again", async () => {
  const { ranking, boards } = await new Phone("it").start();
  ranking.updateScoreAndLevel(400);
  await vi.waitFor(() => expect(seen(boards)).toContainEqual(expect.stringMatching(/ it 400$/)));
  for (const table of ["accounts", "tokens", "scores"]) await database.query(`delete from ${table}`);
  clock.wind(61_000);
  boards.refresh();
  await vi.waitFor(() => expect(seen(boards)).toEqual([expect.stringMatching(/^1 .* it 400$/)]));
});

test("a server that was restored from a backup gets the better scores again at the next start", async () => {
  const phone = new Phone("es");
  const { ranking, boards } = await phone.start();
  ranking.updateScoreAndLevel(600);
  await vi.waitFor(() => expect(seen(boards)).toContainEqual(expect.stringMatching(/ es 600$/)));
  await database.query("update scores set score = 50 where uid = $1", [ranking.user?.uid]);

  const again = await phone.start();
  await vi.waitFor(() => expect(seen(again.boards)).toContainEqual(expect.stringMatching(/ es 600$/)));
  expect(uploads().at(-1)?.scores).toEqual([600, 600, 600, 600, 600, 600]);
});

test("the lists are those of the day, and show the player with their best of each period", async () => {
  clock.wind(new Date("2024-12-31T12:00").getTime() - clock.now());
  const history = { highest: { startTime: "2024-05-07", score: 800 } };
  const { boards } = await new Phone("de", {
    local_firestore_user_v1: { user_name: "Dee", history },
  }).start();
  await vi.waitFor(() => expect(boards.rankingEndless.world.all).not.toEqual([]));
  const lists = heard.filter(({ path }) => path === "by-rank").map((call) => call.boards.join(" "));
  expect(lists).toContain("all m@#20250101 w@#20250106 cm_de@#20250101 cw_de@#20250106 c_de");
  const isListed = () => boards.rows.some(({ userName }) => userName === "Dee");
  expect([boards.rankingType, isListed()]).toEqual(["world", true]);
  boards.switchCategory("week");
  expect(isListed()).toBe(false);
});

test("the week's best still counts after a new month has started", async () => {
  const { ranking, boards } = await new Phone("de").start();
  boards.switchCategory("week");
  const isOwn = ({ uid }: { uid: string }) => uid === ranking.user?.uid;
  ranking.updateScoreAndLevel(900);
  await vi.waitFor(() => expect(boards.rankingEndless.world.week.some(isOwn)).toBe(true));
  clock.wind(day);
  ranking.updateScoreAndLevel(300);
  expect([ranking.endlessHistory.week.score, boards.rows.find(isOwn)?.score]).toEqual([300, 900]);
});
