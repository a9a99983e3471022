import type { GameServices } from "../../classic/game-services";
import { TaskStore } from "../../daily/tasks/task-store";
import { CoinStore } from "../../economy/coin-store";
import { PropertyStore } from "../../economy/property-store";
import { SoundUtil } from "../../feedback/sound-util";
import { VibrateUtil } from "../../feedback/vibrate-util";
import { RankingStore } from "../../player/ranking-store";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { LocalCache } from "../../storage/local-cache";
import { LocalStorage } from "../../storage/local-storage";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { StoredTexts } from "../../storage/stored-texts";

class SilentAnalytics extends AnalyticsUtil {
  override logEvent(): void {}
  override setUserProperty(): void {}
}

/** What a game needs that nobody may notice: it reads what the app knows, and keeps to itself what it does. */
export function unseenServices(seen: GameServices, saved: Readonly<Record<string, string>>): GameServices {
  const { clock, random, reportError } = seen;
  const memory = { load: async () => new Map(Object.entries(saved)), store: async () => {} };
  const texts = new StoredTexts(memory, async () => {}, reportError);
  const preferences = SharedPreferenceHelper.create(texts, texts, clock, reportError);
  const localStorage = new LocalStorage(new LocalCache(texts, reportError), reportError);
  const analytics = new SilentAnalytics({});
  const coins = new CoinStore(localStorage, analytics);
  const props = new PropertyStore(localStorage, analytics);
  const silence = { load: async () => {}, play: async () => {} };
  return {
    ...seen,
    preferences,
    analytics,
    coins,
    props,
    ranking: new RankingStore(preferences, clock, random),
    tasks: new TaskStore({ preferences, localStorage, coins, props, analytics, clock, random }),
    sounds: new SoundUtil({ isEnabledSoundEffects: true }, silence, random, reportError),
    vibration: new VibrateUtil({ isEnabledVibrationEffects: true }, async () => {}, reportError),
    loggerFile: { log() {} },
  };
}
