/*
 * Holds celebrateRound back while something covers the game, then changes the situation and checks
 * whether the dialog is offered. The coins must be counted exactly once in every case, dialog or
 * not.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { pause, systemClock } from "../../base/clock";
import { celebrateRound } from "./celebrate-round";
import { showRoundRewardDialog } from "./round-reward-dialog";

vi.mock("./round-reward-dialog", () => ({ showRoundRewardDialog: vi.fn() }));

test.each([
  { name: "waits until nothing covers the game", meanwhile: { isInFront: true }, offers: 1 },
  { name: "is paid without a dialog if the game is over", meanwhile: { isOver: true }, offers: 0 },
  {
    name: "is paid without a dialog if another game has started",
    meanwhile: { isInFront: true, round: 1 },
    offers: 0,
  },
])("a round's reward $name", async ({ meanwhile, offers }) => {
  vi.mocked(showRoundRewardDialog).mockClear();
  const clock = new ManualClock();
  // One object plays both the engine and the lifecycle, so a single assignment can change either.
  // Round 2 is above the completed round 1, which means the same game goes on.
  const now = { isInFront: false, isOver: false, round: 2 };
  const countCoins = vi.fn();
  const end = celebrateRound(
    {
      store: { engine: now, play: { countCoins } },
      game: { shade: { darken: () => () => {} } },
      services: { clock, ads: { hasAds: true }, vibration: { onEnd() {} } },
      lifecycle: now,
      offer: { pauseTimerAnim() {}, resumeTimerAnim() {} },
      page: () => null,
    } as never,
    { round: 1, coins: 5 },
  );
  // Ends the first pause of 900 ms; the real pause after it lets the celebration reach its wait
  // before the situation changes.
  clock.wind(900);
  await pause(systemClock, 0);
  Object.assign(now, meanwhile);
  await end;
  expect(showRoundRewardDialog).toHaveBeenCalledTimes(offers);
  expect(countCoins.mock.calls).toEqual([[5]]);
});
