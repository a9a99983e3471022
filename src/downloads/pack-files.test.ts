/*
 * Checks what happens to packs that are damaged, don't fit on the device or grow too large when
 * unpacked. `open` builds the files on a storage held in a map, and `restart` puts a new instance
 * on the same map, which shows what outlasts the app. Whether a pack is usable shows in the title
 * read from it.
 */
import { zipSync } from "fflate";
import { expect, test, vi } from "vitest";
import { makePack } from "../../art/plants/packs.mjs";
import { PackFiles } from "./pack-files";

const { uuid, bytes } = makePack("1");
const folder = `activity_asset/${uuid}`;

/** The packs of a device that has this archive stored. */
function open(archive?: Uint8Array, hasRoom = true) {
  // Copies, so that the stored bytes don't share memory with the arrays that the tests use again.
  const archives = new Map(archive ? [[folder, archive.slice()]] : []);
  const storage = {
    read: async (name: string) => archives.get(name),
    write: async (name: string, archive: Uint8Array) => {
      if (!hasRoom) throw new Error("There is no room left");
      archives.set(name, archive.slice());
    },
  };
  const reportError = vi.fn();
  const start = () => new PackFiles(storage, reportError);
  return { files: start(), restart: start, reportError };
}

const title = async (files: PackFiles) => {
  const config = await files.read(`${folder}/config.json`);
  return config && JSON.parse(await config.text()).title;
};

// `byte ^ 1` flips one bit and keeps the length, so only the checksum can tell this archive from
// the right one.
test.each([
  ["one in which a single byte is wrong", bytes.map((byte, index) => (index === 1000 ? byte ^ 1 : byte))],
  ["half a pack", bytes.slice(0, 1000)],
])("%s is refused, even if it is already on the device, until the right one arrives", async (_, archive) => {
  const { files, restart, reportError } = open(archive);
  expect(await title(files)).toBeUndefined();
  expect(reportError).toHaveBeenCalledOnce();
  await expect(files.write(folder, archive)).rejects.toThrow(uuid);
  expect(await title(files)).toBeUndefined();
  await files.write(folder, bytes);
  // The new instance has only the storage to read from, so the right archive has replaced the
  // damaged one there.
  expect([await title(files), await title(restart())]).toEqual(["Tulip", "Tulip"]);
});

test("a pack that doesn't fit on the device can be used until the app closes", async () => {
  const { files, restart, reportError } = open(undefined, false);
  // Resolves although the storage throws: the failure only goes to `reportError`.
  await files.write(folder, bytes);
  expect(reportError).toHaveBeenCalledOnce();
  expect([await title(files), await title(restart())]).toEqual(["Tulip", undefined]);
});

test("a pack named by remote configuration is only unpacked up to a sensible size", async () => {
  const { files } = open();
  // Zeros compress well, so the archive itself stays far below the limit, and its unpacked size
  // decides.
  const archiveOf = (size: number) => zipSync({ "a.svg": new Uint8Array(size) }, { level: 1 });
  // This name doesn't have the form of a checksum, so the content isn't compared with it.
  await files.write("activity_asset/tulip-2", archiveOf(2 ** 10));
  expect(await files.read("activity_asset/tulip-2/a.svg")).toMatchObject({ type: "image/svg+xml" });
  // The limit is 16 * 2 ** 20 bytes, which equals 2 ** 24, so this file is one byte over.
  await expect(files.write("activity_asset/tulip-3", archiveOf(2 ** 24 + 1))).rejects.toThrow("too large");
});
