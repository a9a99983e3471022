/*
 * Seals each text with AES-GCM and keeps the ciphertext, its key and its iv together as one record
 * in the `protected` store. Writes and removals queue up behind each other, while reads go
 * straight to the database, so a `get` made before an earlier `set` has resolved can still return
 * the old text.
 */
import type { BrowserDatabase } from "./browser-database";
import type { TextPlugin } from "./plugin-texts";

interface Sealed {
  readonly secret: CryptoKey;
  readonly iv: Uint8Array<ArrayBuffer>;
  readonly sealed: ArrayBuffer;
}

const cipher = "AES-GCM";

/** Texts stored encrypted in the browser's database, each with its own key, which scripts can't extract. */
export class BrowserProtectedTexts implements TextPlugin {
  private lastWrite: Promise<unknown> = Promise.resolve();

  constructor(private readonly database: BrowserDatabase) {}

  async keys(): Promise<{ keys: string[] }> {
    const keys = await this.database.request("protected", "readonly", (texts) => texts.getAllKeys());
    return { keys: (keys ?? []).map(String) };
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    const found: Sealed | undefined = await this.database.request("protected", "readonly", (texts) =>
      texts.get(key),
    );
    if (!found) return { value: null };
    const { secret, iv, sealed } = found;
    // Rejects if the record doesn't match its key, so damage isn't mistaken for the `null` of an
    // absent text.
    const bytes = await crypto.subtle.decrypt({ name: cipher, iv }, secret, sealed);
    return { value: new TextDecoder().decode(bytes) };
  }

  set({ key, value }: { key: string; value: string }): Promise<void> {
    return this.inTurn(async () => {
      const secret = await crypto.subtle.generateKey({ name: cipher, length: 256 }, false, [
        "encrypt",
        "decrypt",
      ]);
      // With a fresh key for each write, an iv can't meet the same key twice, which AES-GCM
      // depends on.
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const sealed = await crypto.subtle.encrypt(
        { name: cipher, iv },
        secret,
        new TextEncoder().encode(value),
      );
      await this.database.request("protected", "readwrite", (texts) =>
        texts.put({ secret, iv, sealed }, key),
      );
    });
  }

  remove({ key }: { key: string }): Promise<void> {
    return this.inTurn(() => this.database.request("protected", "readwrite", (texts) => texts.delete(key)));
  }

  /** Encryption takes a moment: a later change must not overtake an earlier one. */
  private inTurn(write: () => Promise<void>): Promise<void> {
    // Passing `write` twice runs it after a failed predecessor too; the failure still reaches the
    // caller whose write it was.
    const written = this.lastWrite.then(write, write);
    this.lastWrite = written;
    return written;
  }
}
