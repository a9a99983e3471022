import { showCommonToast } from "../kit/toast";

/** Puts a text on the clipboard, and says so. */
export async function copyText(text: string | undefined): Promise<void> {
  if (!text) {
    showCommonToast("There is none yet");
    return;
  }
  try {
    await navigator.clipboard.writeText(text);
    showCommonToast("Copied");
  } catch {
    // Pages without HTTPS, for one, have no clipboard.
    showCommonToast("The browser doesn't let the game copy");
  }
}
