/*
 * Tells a cached answer from a new one by identity: `ask` compresses fresh random bytes whenever
 * its callback runs, so only a reused answer is the same buffer.
 */
import { randomBytes } from "node:crypto";
import { expect, test } from "vitest";
import { CompressedAnswers } from "./compressed-answers";

test("an answer is compressed once, until its parts change or the cache is full", async () => {
  const answers = new CompressedAnswers();
  const parts = [["Ada"], ["Bo"]];
  const ask = (question: string, parts: readonly object[], size = 10) =>
    answers.compress(question, parts, () => [randomBytes(size).toString("base64")]);
  const first = await ask("all", parts);
  // A copied array still finds the answer, since its elements are the same objects.
  expect(await ask("all", [...parts])).toBe(first);
  // Equal content in new arrays counts as a change.
  const second = await ask("all", [["Ada"], ["Bo"]]);
  expect(second).not.toBe(first);

  // The cache holds at most 16 MB.
  for (let other = 0; other < 17; other++) await ask(`${other}`, parts, 2 ** 20);
  expect(await ask("all", parts)).not.toBe(second);
});
