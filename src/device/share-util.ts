import { Capacitor } from "@capacitor/core";
import { systemClock } from "../base/clock";
import { deployment } from "./deployment";

export class ShareUtil {
  /** Shares the app's link. A browser that can't share opens a mail. */
  static async shareApp(message: (link: string) => string, subject: string): Promise<void> {
    const landingPage = Capacitor.getPlatform() === "ios" ? "isa" : "asa";
    const text = message(`${deployment.shareSite || location.origin}/${landingPage}`);
    const { Share } = await import("@capacitor/share");
    if ((await Share.canShare()).value) {
      await Share.share({ title: subject, text }).catch(ignoreCancel);
    } else {
      location.assign(`mailto:?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`);
    }
  }

  /** Shares texts as files, by their names. A browser that can't share files saves all in one. */
  static async shareTexts(texts: ReadonlyMap<string, string>, subject: string, text: string): Promise<void> {
    if (Capacitor.isNativePlatform()) {
      const { Share } = await import("@capacitor/share");
      const files = await writeFiles(texts);
      await Share.share({ title: subject, text, files }).catch(ignoreCancel);
      return;
    }
    // Browsers don't share files of unknown types.
    const files = Array.from(texts, ([name, content]) => new File([content], `${name}.txt`, plainText));
    const content = { title: subject, text, files };
    if (navigator.canShare?.(content)) await navigator.share(content).catch(ignoreCancel);
    else save(new Blob([text, ...texts.values()], plainText), `${subject}.txt`);
  }
}

const plainText = { type: "text/plain" };

/** Other apps get copies in a folder that the phone may clear. Returns their addresses. */
async function writeFiles(texts: ReadonlyMap<string, string>): Promise<string[]> {
  const { Directory, Encoding, Filesystem } = await import("@capacitor/filesystem");
  const place = { directory: Directory.Cache, encoding: Encoding.UTF8, recursive: true };
  const files = Array.from(texts, ([name, data]) =>
    Filesystem.writeFile({ ...place, path: `shared/${name}.txt`, data }),
  );
  return (await Promise.all(files)).map(({ uri }) => uri);
}

function save(file: Blob, name: string): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = name;
  link.click();
  // Some browsers only start reading it now.
  systemClock.after(60_000, () => URL.revokeObjectURL(link.href));
}

function ignoreCancel(error: unknown): void {
  if (!/cancel|abort/i.test(String(error))) throw error;
}
