import { unzipSync } from "fflate";

/** An archive's files by their paths. Where one of them leads out of its folder, none is to be trusted. */
export function unpack(archive: Uint8Array): Map<string, Uint8Array> {
  const files = Object.entries(unzipSync(archive)).filter(([path]) => !path.endsWith("/"));
  const stranger = files.find(([path]) => !staysInside(path));
  if (stranger) throw new Error(`This archive wants to write to ${stranger[0]}`);
  return new Map(files);
}

const staysInside = (path: string) =>
  path.split(/[/\\]/).every((name) => name !== "" && name !== "." && name !== "..");
