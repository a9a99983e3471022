import { SecureStorage } from "@aparajita/capacitor-secure-storage";
import type { TextPlugin } from "./plugin-texts";

/** Texts in the phone's secure storage, which encrypts them. */
export class PhoneProtectedTexts implements TextPlugin {
  keys = async () => ({ keys: await SecureStorage.keys() });

  get = async ({ key }: { key: string }) => ({ value: await SecureStorage.getItem(key) });

  set = ({ key, value }: { key: string; value: string }) => SecureStorage.setItem(key, value);

  remove = ({ key }: { key: string }) => SecureStorage.removeItem(key);
}
