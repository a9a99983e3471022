import { addressOf } from "../base/address-of";
import { minute, systemClock } from "../base/clock";

declare global {
  /** Fetches files into the browser's cache, and rejects if one of them is missing. */
  var fetchFiles: (files: readonly string[], cache?: RequestCache) => Promise<unknown>;
  /**
   * Resolves to the scripts and styles of the server's current start page, once they have all loaded. Rejects without
   * a network, and while a new version is only partly on the server. Defined in index.html, for pages whose code is
   * missing.
   */
  var fetchStart: () => Promise<readonly string[]>;
}

/** Whether the server has these files now. Sends new requests, even if earlier ones are still open. */
export const areAvailable = (files: readonly string[]): Promise<boolean> =>
  fetchFiles(
    files.map((file) => addressOf(file)),
    "reload",
  ).then(
    () => true,
    () => false,
  );

/** When the page last reloaded by itself. A key in `sessionStorage`. */
const lastStart = "last_start";

/**
 * Reloads the page, and never resolves. Does nothing if the page has reloaded within the last minute: a site's
 * servers may have different versions for a while, or only parts of one.
 */
export async function reloadPage(): Promise<void> {
  const now = systemClock.now();
  if (now - Number(sessionStorage.getItem(lastStart)) < minute) return;
  sessionStorage.setItem(lastStart, `${now}`);
  location.reload();
  await new Promise(() => {});
}

/** Reloads the page if there is a newer version, as files that this one hasn't loaded yet may be gone. */
export async function reloadIfOutdated(): Promise<void> {
  const files = await fetchStart().catch(() => undefined);
  const own = document.querySelector("script[type=module]")?.getAttribute("src") ?? "";
  if (files && !files.includes(own)) await reloadPage();
}
