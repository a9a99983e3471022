import { minute, systemClock } from "../base/clock";

declare global {
  /** Rejects while one of the files doesn't come. The others are on the device then, for the page's next start. */
  var fetchFiles: (files: readonly string[], cache?: RequestCache) => Promise<unknown>;
  /**
   * The scripts and styles that the server's page starts with, once all of them have come. It rejects without a network,
   * and while a new version is only half on the server. index.html has it, for pages that lack their code.
   */
  var fetchStart: () => Promise<readonly string[]>;
}

/** Whether files that the page lacks would come to a fresh one. What the browser still waits for isn't waited for again. */
export const canBeHad = (files: readonly string[]): Promise<boolean> =>
  fetchFiles(files, "reload").then(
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
