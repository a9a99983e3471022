/*
 * Checks which leaderboard is shown first, depending on the number of players in the country, with
 * a fake network.
 */
import { expect, test, vi } from "vitest";
import { LeaderboardService } from "./leaderboard-service";

// The limit is exclusive: 10,000 players still give the world list, one more the local list.
test.each([
  { country: "us", players: 10_001, type: "local", asked: [["c_us"]] },
  { country: "us", players: 10_000, type: "world", asked: [["c_us"]] },
  { country: "", players: 0, type: "world", asked: [] },
])("with $players players in '$country', the $type list is shown first", async (given) => {
  // Answers with the same count for each board asked about.
  const getUserCount = vi.fn(async (boards: readonly string[]) =>
    Object.fromEntries(boards.map((board) => [board, given.players])),
  );
  const service = new LeaderboardService({
    network: { getUserCount, getRankList: vi.fn(), uploadScore: vi.fn() },
    settings: { isDebug: false },
    clock: { now: () => 0 },
    country: given.country,
  });
  expect(await service.getDefaultType()).toBe(given.type);
  // Without a country, the network must not be asked at all.
  expect(getUserCount.mock.calls.map(([boards]) => boards)).toEqual(given.asked);
});
