/*
 * Checks that one path leading out of the folder makes unpack refuse the whole archive, and that
 * the error names it.
 */
import { strToU8, zipSync } from "fflate";
import { expect, test } from "vitest";
import { unpack } from "./unpack";

test.each(["../a", "b/../../a", "/a", "..\\a"])("an archive that would write to %s is refused", (path) => {
  const archive = zipSync({ "config.json": strToU8("{}"), [path]: strToU8("a") });
  expect(() => unpack(archive)).toThrow(path);
});
