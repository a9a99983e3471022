/*
 * Runs a table of key, new text, old text and expected fault through the check. A fault of
 * undefined means that the text is accepted, a string must occur in the message, and a pattern
 * must match it. The bare import loads the code that knows the first key.
 */
import { expect, test } from "vitest";
import "../config/records/game-round-config";
import { findFault } from "./find-fault";

test.each([
  ["game_round_config", '{"reward_multi_anim":true}', "", undefined],
  ["game_round_config", "true", "", "Not a JSON object"],
  ["game_round_config", '{"d_score_step":[200,"9"]}', "", /^d_score_step\.1: .*number/],
  ["game_round_config", '{"reward_multi_l":[1]}', "", /^Segments without/],
  // No code that has loaded knows these keys.
  ["levels", '{"a":1}', "{}", undefined],
  ["levels", "[1]", '{"a":1}', "Not a JSON object"],
  ["levels", '{"a":1', "", /JSON/],
  ["limit", "12", "1", undefined],
  ["limit", "1.5", "1", "Not a whole number"],
  ["note", "anything", "", undefined],
])("%s may be %s: %#", (key, text, old, fault) => {
  const found = findFault(key, text, old);
  if (fault === undefined) expect(found).toBeUndefined();
  else expect(found).toMatch(fault);
});
