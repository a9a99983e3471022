/*
 * Keeps the current skin and the unlocked skins as MobX state backed by stored preferences. Until
 * init has finished, the state may still be the colorful defaults rather than what is stored.
 * Starting picks a default skin from locale and install day, then lets stored values override it.
 * Later changes update the observable state first and write it afterwards, so observers don't wait
 * for storage.
 */
import { action, observable, observableRef } from "mobx";
import { DateUtil } from "../base/calendar";
import type { Clock } from "../base/clock";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { parseLocale } from "../texts/locales";
import type { GameTheme } from "./game-theme";
import { GameThemes } from "./game-themes";
import { colorful } from "./themes/colorful";
import { purpleGoldGem } from "./themes/purple-gold-gem";

/** The current skin, and the skins that the player has unlocked. */
export class ThemeStore {
  /** The stored name, which may be a skin that this version doesn't have. */
  @observable accessor currentThemeName = colorful.name;
  /**
   * Only replacing the reference notifies observers; changing a field of the skin would not.
   */
  @observableRef accessor gameTheme = colorful;
  @observableRef accessor unLockThemeList: readonly string[] = [colorful.name];

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
    private readonly clock: Clock,
    private readonly deviceLocale: string,
  ) {}

  async init(): Promise<void> {
    const defaultTheme = (await this.isFirstDayInJapan()) ? purpleGoldGem : colorful;
    const chosen = await this.preferences.read(preferenceKeys.currentTheme);
    const name = chosen ?? defaultTheme.name;
    // An unknown stored name stays as the current name while the default skin is shown, so "neon"
    // gives the name "neon" with the look of colorful.
    this.show(name, GameThemes.themes.get(name) ?? defaultTheme);
    // From tomorrow the default is another skin, but the player keeps the skin of the first day.
    if (chosen === undefined && defaultTheme !== colorful)
      await this.preferences.write(preferenceKeys.currentTheme, name);

    const stored = (await this.preferences.read(preferenceKeys.unLockThemes)) ?? [];
    // The set drops duplicates and keeps the first order: dark, neon, wood, dark becomes dark,
    // wood. The filtered list isn't written back here; storage keeps the old one until the next
    // unlock.
    const unlocked = new Set(stored.filter((theme) => GameThemes.themes.has(theme)));
    if (unlocked.size > 0) this.setUnlocked([...unlocked]);
    else await this.storeUnlocked([defaultTheme.name]);
  }

  async changeTheme(name: string): Promise<void> {
    const theme = GameThemes.themes.get(name);
    if (!theme) return;
    this.show(name, theme);
    await this.preferences.write(preferenceKeys.currentTheme, name);
    this.analytics.logEventEx("theme_apply", { itemName: name });
  }

  /** Unlocks the skins for the player's level, and returns the new ones. */
  async addUnLockThemeByLevel(level: number): Promise<GameTheme[]> {
    // Comparing with "at most" catches up on skipped levels: a jump from 1 to 4 still brings wood,
    // which needs 3.
    const reached = [...GameThemes.themes.values()].filter(
      (theme) => theme.chooseThemeUnLockLevel <= level && !this.unLockThemeList.includes(theme.name),
    );
    if (reached.length > 0) {
      // The stored list is replaced as a whole, so the earlier names have to be passed along.
      await this.storeUnlocked([...this.unLockThemeList, ...reached.map((theme) => theme.name)]);
    }
    return reached;
  }

  private async isFirstDayInJapan(): Promise<boolean> {
    const { language, country } = parseLocale(this.deviceLocale);
    // Either part of the locale is enough: "en-JP" and "ja" both go on to the install day.
    if (country !== "JP" && language !== "ja") return false;
    const installed = await this.preferences.read(preferenceKeys.firstInstallTime);
    return DateUtil.isToday(installed, this.clock.now());
  }

  private async storeUnlocked(names: readonly string[]): Promise<void> {
    this.setUnlocked(names);
    await this.preferences.write(preferenceKeys.unLockThemes, names);
  }

  /**
   * One action sets both fields, so observers never react to a new name with the previous skin.
   */
  @action private show(name: string, theme: GameTheme): void {
    this.currentThemeName = name;
    this.gameTheme = theme;
  }

  @action private setUnlocked(names: readonly string[]): void {
    this.unLockThemeList = names;
  }
}
