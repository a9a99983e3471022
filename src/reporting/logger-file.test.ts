/*
 * Runs the file log on a hand-wound clock with a folder in memory. The wait function from setUp
 * winds the clock past the writing delay and then polls until the writer is idle, so that
 * expectations see finished files. The tests cover the split by day, the deletion of old files at
 * the size limit, and failures of writing and of opening the folder.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryLogFolder } from "../../tests/support/memory-log-folder";
import { CrashlyticsUtils } from "./crashlytics-utils";
import { LoggerFile } from "./logger-file";

function setUp(now: Date, folder = new MemoryLogFolder()) {
  const clock = new ManualClock(+now);
  const getLogFolder = vi.fn(async () => folder);
  const loggerFile = new LoggerFile(clock, getLogFolder);
  const wait = async () => {
    // Ten seconds exceed the writer's delay of 5000, and its pause has begun before log returns.
    // The flag is private, so it is read by its name.
    clock.wind(10_000);
    await vi.waitFor(() => expect(loggerFile).toHaveProperty("isWriting", false));
  };
  return { clock, getLogFolder, loggerFile, wait };
}

test("each day's records go into a file of their own, even if they are written together", async () => {
  const folder = new MemoryLogFolder({ "26_12_30": "old\n" });
  const { clock, getLogFolder, loggerFile, wait } = setUp(new Date(2026, 11, 31, 23, 59, 59), folder);
  loggerFile.log(() => "last");
  clock.wind(1000);
  loggerFile.log(() => "first");
  expect(getLogFolder).not.toHaveBeenCalled();
  await wait();
  loggerFile.log(() => "second");
  await wait();
  expect([...(await loggerFile.read())]).toEqual([
    ["27_01_01", "2027-01-01 00:00:00 first\n2027-01-01 00:00:10 second\n"],
    ["26_12_31", "2026-12-31 23:59:59 last\n"],
    ["26_12_30", "old\n"],
  ]);
});

test("above a megabyte the oldest files are deleted, and a day that fills the folder alone starts over", async () => {
  const half = "x".repeat(524_288);
  const folder = new MemoryLogFolder({ "26_12_31": half, "26_12_30": half.slice(1) });
  const names = () => [...folder.files.keys()];
  // 524,288 + 524,287 + 1 is exactly the capacity of 1,048,576, so nothing is deleted yet. The
  // next character exceeds it, and the file with the smallest name goes.
  await folder.append("27_01_01", "x");
  expect(names()).toEqual(["26_12_31", "26_12_30", "27_01_01"]);
  await folder.append("27_01_01", "x");
  expect(names()).toEqual(["26_12_31", "27_01_01"]);
  // This text alone equals the capacity, so both files go, even the one it is appended to.
  await folder.append("27_01_01", half + half);
  expect([...folder.files]).toEqual([["27_01_01", half + half]]);
});

test("without storage only the log is lost; once a full disk has space again, later records are written", async () => {
  const folder = new MemoryLogFolder();
  const { getLogFolder, loggerFile, wait } = setUp(new Date(2027, 0, 1), folder);
  const { recordError } = new CrashlyticsUtils(undefined, loggerFile);
  // Only the first write fails. Its records have already left the queue, so they aren't tried
  // again.
  vi.spyOn(folder, "write").mockRejectedValueOnce(new Error("full"));
  recordError(new Error("lost"));
  await wait();
  recordError(new Error("kept"), "a reason");
  await wait();
  const text = (await loggerFile.read()).get("27_01_01");
  expect(text).toMatch(/^2027-01-01 00:00:10 record error! reason:a reason ===> Error: kept\n +at /);
  expect(text).not.toMatch(/lost|full/);

  const other = setUp(new Date());
  other.getLogFolder.mockRejectedValue(new Error("denied"));
  other.loggerFile.log(() => "lost");
  await other.wait();
  await expect(other.loggerFile.read()).rejects.toThrow("denied");
  expect(getLogFolder).toHaveBeenCalledOnce();
});
