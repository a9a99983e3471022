import { expect, test, vi } from "vitest";
import { PluginTexts, type TextPlugin } from "./plugin-texts";

/** A phone's store that is killed after a given number of calls. */
class Phone implements TextPlugin {
  constructor(
    readonly texts = new Map<string, string>(),
    private callsLeft = Number.POSITIVE_INFINITY,
  ) {}

  keys = async () => ({ keys: [...this.texts.keys()] });
  get = async ({ key }: { key: string }) => ({ value: this.texts.get(key) ?? null });

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    if (this.callsLeft-- > 0) this.texts.set(key, value);
  }

  async remove({ key }: { key: string }): Promise<void> {
    if (this.callsLeft-- > 0) this.texts.delete(key);
  }
}

const open = (phone: TextPlugin, reportError = vi.fn()) => new PluginTexts(phone, reportError);

test("killed at any moment, a change is there at the next start either as a whole or not at all", async () => {
  const before = { game: "a", coins: "1", offer: "open" };
  const after = { game: "b", coins: "2", props: "3" };
  for (let calls = 0; calls <= 5; calls++) {
    const phone = new Phone(new Map(Object.entries(before)), calls);
    await open(phone).store(new Map(Object.entries({ ...after, offer: undefined })));

    const next = new Phone(phone.texts);
    const expected = calls === 0 ? before : after;
    expect(Object.fromEntries(await open(next).load())).toEqual(expected);
    for (const [name, text] of Object.entries(expected)) expect(next.texts.get(name)).toBe(text);
  }
});

test("an unreadable text counts as absent, and so does a damaged journal", async () => {
  const phone = new Phone(new Map(Object.entries({ theme: "a", game: "b", last_changes: '[["game"' })));
  const { get } = phone;
  phone.get = async ({ key }) => (key === "theme" ? Promise.reject(new Error("damaged")) : get({ key }));
  const reportError = vi.fn();
  expect(Object.fromEntries(await open(phone, reportError).load())).toEqual({ game: "b" });
  expect(reportError).toHaveBeenCalledOnce();
});
