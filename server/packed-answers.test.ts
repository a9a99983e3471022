/*
 * Checks by identity when PackedAnswers reuses a buffer.
 */
import { randomBytes } from "node:crypto";
import { expect, test } from "vitest";
import { PackedAnswers } from "./packed-answers";

test("an answer is packed once, until its parts change or others need the room", async () => {
  const answers = new PackedAnswers();
  const parts = [["Ada"], ["Bo"]];
  const ask = (question: string, parts: readonly object[], size = 10) =>
    answers.pack(question, parts, () => [randomBytes(size).toString("base64")]);
  const first = await ask("all", parts);
  // A new outer array still matches, because the parts are compared one by one.
  expect(await ask("all", [...parts])).toBe(first);
  const second = await ask("all", [["Ada"], ["Bo"]]);
  expect(second).not.toBe(first);

  // No more than 16 MB are kept.
  for (let other = 0; other < 17; other++) await ask(`${other}`, parts, 2 ** 20);
  // Gzip can't shrink random bytes below their size, so sixteen of these already exceed 2 ** 24
  // and clear "all" too.
  expect(await ask("all", parts)).not.toBe(second);
});
