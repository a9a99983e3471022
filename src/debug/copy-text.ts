import { showCommonToast } from "../kit/toast";

/** Copies a text to the clipboard, with a message. */
export async function copyText(text: string | undefined): Promise<void> {
  if (!text) {
    showCommonToast("There is none yet");
    return;
  }
  try {
    await navigator.clipboard.writeText(text);
    showCommonToast("Copied");
  } catch {
    // For example, pages without HTTPS have no clipboard.
    showCommonToast("The browser doesn't let the game copy");
  }
}
