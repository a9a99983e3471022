/*
 * Runs the three kinds of move reports against preferences held in memory and an analytics object
 * that records its calls. Each test stores counts just below or at a limit, makes one or two
 * moves, and compares the recorded event names or parameters. The names of the stored counts are
 * written out here, so renaming a key in storage makes these tests fail.
 */
import { expect, test } from "vitest";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { parseConfig } from "../../config/config-record";
import { AnalysisConfig } from "../../config/records/analysis-config";
import { CandidateData } from "../../puzzle/rules/candidate-data";
import { MatchedData } from "../../puzzle/rules/matched-data";
import { WipedData } from "../../puzzle/rules/wiped-data";
import { DetailReports } from "./detail-reports";
import { DropReports } from "./drop-reports";
import { WipeReports } from "./wipe-reports";

/** A player with these stored counts, and the events that are logged. */
function player(stored: Record<string, unknown>) {
  // Stored values are JSON texts, so each one is encoded before the preferences read it.
  const texts = new MemoryTexts(
    Object.fromEntries(Object.entries(stored).map(([name, value]) => [name, JSON.stringify(value)])),
  );
  const preferences = preferencesOn(texts);
  const events: string[] = [];
  const parameters: unknown[] = [];
  // Names and parameters go to two lists, and an event without parameters still adds an
  // `undefined`, which keeps the indexes of the two lists in step for these events.
  const logEvent = (name: string, given?: unknown) => {
    events.push(name);
    parameters.push(given);
  };
  // Social events only record their name, so they leave no entry in `parameters`.
  const social = (name: string) => () => events.push(name);
  const analytics = {
    logEvent,
    logEventEx: logEvent,
    logFbAddToWishList: social("wishlist"),
    logAchievementUnlocked: social("achievement"),
    logFbAddToCart: social("cart"),
    logFbContentView: social("view"),
  };
  return { texts, preferences, analytics, events, parameters };
}

/**
 * Wipes the first `rows` rows and the first `cols` columns: `lines(3, 3)` is a wipe of six lines.
 */
const lines = (rows: number, cols = 0) =>
  new WipedData(new Set(Array(rows).keys()), new Set(Array(cols).keys()));

// Each row gives the stored counts, the wipe, the combo and the expected events. In the third, 195
// + 6 = 201 passes 200 without meeting it, so `el_200` is logged, and the first wipe of six lines
// adds `mle6_1`. Counts already at their limit log nothing.
test.each([
  ["the 20th wipe", { wipe_event_et: 19 }, lines(1), 1, ["et_20"]],
  ["the 201st wipe", { wipe_event_et: 200 }, lines(1), 1, []],
  ["several lines that skip a milestone", { wipe_event_el: 195 }, lines(3, 3), 1, ["el_200", "mle6_1"]],
  ["lines beyond the last milestone", { wipe_event_el: 201 }, lines(1), 1, []],
  ["the eleventh wipe of two lines", { wipe_event_mle_2: 10 }, lines(1, 1), 1, ["mle2_11"]],
  ["the twelfth wipe of two lines", { wipe_event_mle_2: 11 }, lines(1, 1), 1, []],
  ["a combo", { wipe_event_combo: 19 }, lines(1), 2, ["combo20"]],
  ["a combo beyond the last milestone", { wipe_event_combo: 20 }, lines(1), 2, []],
])("%s", async (_, stored, wiped, combo, expected) => {
  const { preferences, analytics, events } = player(stored);
  // Each configuration record answers with its fallback, and the expected lists show that no
  // `game_wipe` is logged then.
  const reports = new WipeReports("activity", preferences, analytics, { read: (record) => record.fallback });
  await reports.didWipe(wiped, combo, 7, false);
  expect(events).toEqual(expected);
});

test("every wipe is logged with the board's counts if the remote configuration asks for it", async () => {
  const { preferences, analytics, parameters } = player({});
  const reports = new WipeReports("activity", preferences, analytics, {
    read: (record) => parseConfig(record.schema, '{"enable":true}'),
  });
  // The first wipe takes row 0 and the second column 0, with no `reset` between them, so the
  // counts add up.
  await reports.didWipe(lines(1), 1, 7, false);
  await reports.didWipe(lines(0, 1), 1, 9, true);
  // The corner cell was wiped twice, the rest of row 0 once, and each of the nine rows below once
  // in its first column. Index 1 is the second `game_wipe`, since a first wipe of one line reaches
  // no milestone.
  expect(parameters[1]).toEqual({ step: 9, mode: "activity", wipe: `2111111111${"1000000000".repeat(9)}` });
});

// The 50th piece logs a social event before its milestone. 55 is no multiple of 10, 210 lies in
// the range where only hundreds count, and at 500 the counting has ended.
test.each([
  [49, ["wishlist", "place_block_50"]],
  [54, []],
  [209, []],
  [299, ["place_block_300"]],
  [500, []],
])("after %i pieces, the next one logs %j", async (game_accumulate_step_count, expected) => {
  const { preferences, analytics, events, parameters } = player({ game_accumulate_step_count });
  await new DropReports("daily", preferences, analytics).didDrop(false);
  expect(events).toEqual(expected);
  // One entry even for the 50th piece with its two events, because the social one records no
  // parameters.
  if (expected.length > 0) expect(parameters).toEqual([{ itemCategory: "daily" }]);
});

test("the first drop of the first game is logged once", async () => {
  const { preferences, analytics, events } = player({});
  const reports = new DropReports("endless", preferences, analytics);
  await reports.didDrop(true);
  await reports.didDrop(true);
  // The two drops also raise the count to 1 and 2, which are no milestones.
  expect(events).toEqual(["game_first_fill"]);
});

test.each([
  ["in the first days", ["0", "1"], 1],
  ["but not later", ["0", "1", "5"], 0],
])("moves are logged %s", async (_, active_days_accumulate, count) => {
  // Three finished games make the current one level 4. No step count is stored, so `count` is 0 in
  // the expected event.
  const { preferences, analytics, parameters } = player({ active_days_accumulate, game_over_count: 3 });
  // With a limit of 2, a player with two active days is reported and one with three is not.
  const config = parseConfig(AnalysisConfig.schema, '{"place_block":2}');
  const reports = new DetailReports(preferences, analytics, { read: () => config as never });
  await reports.didDrop(new MatchedData(CandidateData.fromKey("11|01"), 4, 6, true), 8);
  const logged = { count: 0, active_days: 2, step: 8, level: 4, position: "4-6", candidate: "1,1|0,1" };
  expect(parameters).toEqual(Array(count).fill(logged));
});
