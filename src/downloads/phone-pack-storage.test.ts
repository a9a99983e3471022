/*
 * Writes a pack through the phone's storage and reads it back, with a map in memory behind the
 * plugin's calls.
 */
import { expect, test, vi } from "vitest";
import { PhonePackStorage } from "./phone-pack-storage";

/** The phone's files as the plugin handles them: in base64. */
vi.mock("@capacitor/filesystem", () => {
  const files = new Map<string, string>();
  const find = async ({ path }: { path: string }) => {
    const data = files.get(path);
    if (data === undefined) throw new Error("File does not exist");
    return { data };
  };
  const writeFile = async ({ path, data }: { path: string; data: string }) => void files.set(path, data);
  // Removing the folder rejects here, as nothing is stored under its bare path, and write has to
  // carry on regardless.
  return { Directory: {}, Filesystem: { stat: find, readFile: find, rmdir: find, writeFile } };
});

test("a phone returns a pack unchanged", async () => {
  const storage = new PhonePackStorage();
  expect(await storage.read("bj_asset/1")).toBeUndefined();
  // Multiples of 7 wrap at 256 and so cover every byte value. The length needs four parts of 2 **
  // 15 in the encoder, the last one shorter.
  const archive = Uint8Array.from({ length: 100_001 }, (_, index) => index * 7);
  await storage.write("bj_asset/1", archive);
  expect(await storage.read("bj_asset/1")).toEqual(archive);
});
