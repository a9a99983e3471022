import { expect, test } from "vitest";
import { phoneWith } from "../../tests/support/phone-with";

const safe = new Map<string, string>();

phoneWith("android", {
  SecureStorage: {
    internalGetItem: ({ prefixedKey }: { prefixedKey: string }) => ({ data: safe.get(prefixedKey) ?? null }),
    internalSetItem: ({ prefixedKey, data }: { prefixedKey: string; data: string }) =>
      void safe.set(prefixedKey, data),
    internalRemoveItem: ({ prefixedKey }: { prefixedKey: string }) => ({ success: safe.delete(prefixedKey) }),
    internalGetPrefixedKeys: () => ({ keys: [...safe.keys()] }),
  },
});

test("secrets are stored in the phone's secure storage and read back unchanged", async () => {
  const { PhoneProtectedTexts } = await import("./phone-protected-texts");
  const texts = new PhoneProtectedTexts();
  await texts.set({ key: "device_id", value: '"ä"' });
  await texts.set({ key: "user_info", value: "{}" });
  await texts.remove({ key: "user_info" });
  expect(await texts.keys()).toEqual({ keys: ["device_id"] });
  expect(await texts.get({ key: "device_id" })).toEqual({ value: '"ä"' });
  expect(await texts.get({ key: "user_info" })).toEqual({ value: null });
});
