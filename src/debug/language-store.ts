import { observable, runInAction } from "mobx";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The language code stored on the phone. The app itself uses the device's language. */
export class LanguageStore {
  @observable accessor locale = "en";

  constructor(preferences: Pick<SharedPreferenceHelper, "read">) {
    void preferences.read(preferenceKeys.currentLanguage).then((stored) =>
      runInAction(() => {
        this.locale = stored ?? this.locale;
      }),
    );
  }
}
