import type { LocalStorage } from "./local-storage";
import type { SharedPreferenceHelper } from "./shared-preference-helper";

/** What every store is given to keep its state in. */
export class Repository {
  constructor(
    readonly sharedPreferenceHelper: SharedPreferenceHelper,
    readonly localStorage: LocalStorage,
  ) {}
}
