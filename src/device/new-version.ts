import { addressOf } from "../base/address-of";
import { minute, systemClock } from "../base/clock";

declare global {
  /** Fetches files into the browser's cache, and rejects if one of them is missing. */
  var fetchFiles: (files: readonly string[], cache?: RequestCache) => Promise<unknown>;
  /**
   * The scripts and styles that the server's page starts with, once all of them have come. It rejects without a network,
   * and while a new version is only half on the server. index.html has it, for pages that lack their code.
   */
  var fetchStart: () => Promise<readonly string[]>;
}

/** Whether the server has these files now. It is asked anew, even where an earlier request is still open. */
export const areAvailable = (files: readonly string[]): Promise<boolean> =>
  fetchFiles(
    files.map((file) => addressOf(file)),
    "reload",
  ).then(
    () => true,
    () => false,
  );

/** When the page last started anew by itself. Its name in the window's own storage. */
const lastStart = "last_start";

/**
 * Starts the page anew, and then never answers. Where that hasn't helped a moment ago, it does nothing: a site's servers
 * may have different versions for a while, or only parts of one.
 */
export async function startAnew(): Promise<void> {
  const now = systemClock.now();
  if (now - Number(sessionStorage.getItem(lastStart)) < minute) return;
  sessionStorage.setItem(lastStart, `${now}`);
  location.reload();
  await new Promise(() => {});
}

/** Starts the page anew if there is a newer version. What this one hasn't loaded yet may be gone for good. */
export async function makeWayForNewVersion(): Promise<void> {
  const files = await fetchStart().catch(() => undefined);
  const own = document.querySelector("script[type=module]")?.getAttribute("src") ?? "";
  if (files && !files.includes(own)) await startAnew();
}
