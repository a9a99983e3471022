/*
 * Plays the lessons without a canvas: `learn` builds a `GuideStore` on a clock that is wound by
 * hand and a seeded random source, and returns helpers that fill a gap, list the logged events and
 * read what was saved. One test plays all lessons to the end, the other skips in the middle of the
 * first.
 */
import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { seededRandom } from "../base/random";
import type { TrayPiece } from "../puzzle/engine/tray-piece";
import { getMatched } from "../puzzle/rules/board-helper";
import { emptyGame } from "../puzzle/rules/game-data";
import { MatchedData } from "../puzzle/rules/matched-data";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { colorful } from "../skins/themes/colorful";
import { GuideStore } from "./guide-store";

function learn(texts = new MemoryTexts()) {
  const clock = new ManualClock();
  const analytics = new AnalyticsUtil({});
  // The spy still calls the real method, and also records events that `AnalyticsUtil` logs through
  // it.
  const events = vi.spyOn(analytics, "logEvent");
  const onComplete = vi.fn();
  const onWipe = vi.fn();
  const guide = new GuideStore(
    {
      preferences: preferencesOn(texts),
      analytics,
      remoteConfig: { read: ({ fallback }: { fallback: unknown }) => fallback } as never,
      coins: { balance: 0, buy: async () => true } as never,
      props: { rotate: 2, refresh: 0 } as never,
      themes: { gameTheme: colorful } as never,
      vibration: { onWipe } as never,
      clock,
      random: seededRandom(1),
      // Throws what would otherwise just be reported, so that an error doesn't go by unnoticed.
      reportError: (error) => {
        throw error;
      },
    },
    onComplete,
  );
  // Drops the first unused piece at the first place where it fits. If it fits nowhere, nothing is
  // dropped, and the test fails at its next expectation.
  const fillGap = () => {
    const piece = guide.engine.tray.find(({ used }) => !used) as TrayPiece;
    const [place] = getMatched(guide.engine.board, piece.shape, 1);
    if (place) guide.engine.drop(piece, new MatchedData(piece.shape, place.row, place.col, true));
  };
  const logged = () => events.mock.calls.map(([name]) => name);
  // The store doesn't wait for its writes, so this tries again until the text can be parsed.
  const saved = (name: string) => vi.waitFor(() => JSON.parse(texts.texts.get(name) ?? ""));
  return { guide, clock, fillGap, logged, onComplete, onWipe, saved };
}

test("each filled gap leads to the next lesson, and the last one to an easy first game", async () => {
  const { guide, clock, fillGap, logged, onComplete, onWipe, saved } = learn();
  fillGap();
  expect(onWipe).toHaveBeenCalledOnce();
  // The first rest takes 1297 ms. One millisecond earlier the won lesson is still the current one,
  // without a next move or marked cells.
  clock.wind(1296);
  expect([guide.step, guide.nextMove, guide.markedCells.size]).toEqual([0, undefined, 0]);
  clock.wind(1);
  expect([guide.step, guide.nextMove, guide.markedCells.size]).toEqual([1, "place", 5]);
  fillGap();
  clock.wind(1500);

  // In the last lesson no piece can be placed at first: the player has to switch turning on, then
  // turn a piece, and can then place it.
  expect(guide.nextMove).toBe("turnOn");
  runInAction(() => {
    guide.engine.wantsRotate = true;
  });
  expect(guide.nextMove).toBe("turn");
  guide.engine.turn(guide.engine.tray[1] as TrayPiece);
  expect(guide.nextMove).toBe("place");
  fillGap();
  clock.wind(1500);
  expect(onComplete).toHaveBeenCalledOnce();
  // `guide_rotate_clk` comes from switching turning on, `guide_rotate_start` from the turn itself.
  expect(logged()).toEqual([
    "tutorial_complete_2",
    "tutorial_complete_3",
    "guide_rotate_clk",
    "guide_rotate_start",
    "rotate_used",
    "tutorial_complete_4",
    "tutorial_complete",
  ]);
  // What is saved is a fresh game with the easy tray, not the board of the last lesson.
  expect(await saved("current_game_v1")).toMatchObject({
    score: 0,
    currentCandidateList: ["1-1,1|1,1", "1-1,0|1,1", "1-1|1|1", "0-1"],
  });
  expect(await saved("not_first_play")).toBe(true);
});

test("skipping in the middle of a lesson ends all lessons, and keeps an unfinished game", async () => {
  const left = JSON.stringify({ ...emptyGame, score: 500 });
  const { guide, clock, fillGap, logged, onComplete, saved } = learn(
    new MemoryTexts({ current_game_v1: left }),
  );
  fillGap();
  guide.skip();
  // Longer than any rest: the next lesson, which was already scheduled by the filled gap, must not
  // begin or complete the lessons a second time.
  clock.wind(5000);
  expect(onComplete).toHaveBeenCalledOnce();
  expect(logged()).toEqual(["tutorial_close", "tutorial_complete"]);
  expect(await saved("not_first_play")).toBe(true);
  // The score of 500 shows that the earlier game wasn't replaced by a new one.
  expect((await saved("current_game_v1")).score).toBe(500);
});
