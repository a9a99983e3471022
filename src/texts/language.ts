import { action, observable, observableRef } from "mobx";
import { systemClock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { retryDelay, withTimeout } from "../base/with-timeout";
import { en } from "./catalogues/en";
import { chooseLocale, textDirection } from "./locales";

export type MessageKey = keyof typeof en;
type Catalogue = Partial<Readonly<Record<MessageKey, string>>>;

// One small file for each locale, loaded when a device first needs it. English is part of the app.
const catalogues = import.meta.glob<Catalogue>("./catalogues/*.json", { import: "default" });

/** The language of the whole app. Texts, numbers and dates follow it. */
class Language {
  @observable accessor locale = "en_US";
  @observableRef accessor catalogue: Catalogue = en;
  private wanted = this.locale;

  /** The locale as Intl and HTML expect it. */
  get tag(): string {
    return this.locale.replace("_", "-");
  }

  /** The device has another language, whose texts are still loading. */
  get isLoading(): boolean {
    return this.wanted !== this.locale;
  }

  /** Changes texts and locale together once the texts have loaded; until then the current language stays. */
  async speak(locale: string): Promise<void> {
    this.wanted = locale;
    const catalogue = (await catalogues[`./catalogues/${locale}.json`]?.()) ?? en;
    if (this.wanted === locale) this.change(locale, catalogue);
  }

  @action private change(locale: string, catalogue: Catalogue): void {
    this.locale = locale;
    this.catalogue = catalogue;
  }
}

export const language = new Language();

/** Uses the device's language from now on. Resolves when its texts have loaded, or after a timeout, in English. */
export async function followDeviceLanguage(window: Window, reportError: ReportError): Promise<void> {
  const follow = async () => {
    try {
      await language.speak(chooseLocale(window.navigator.language));
    } catch (error) {
      reportError(error, "The texts of the device's language couldn't be loaded");
      systemClock.after(retryDelay, follow);
    }
    const page = window.document.documentElement;
    page.lang = language.tag;
    page.dir = textDirection(language.locale);
  };
  window.addEventListener("languagechange", follow);
  await withTimeout(follow());
}
