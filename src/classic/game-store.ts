import { action, observable, runInAction } from "mobx";
import type { Clock } from "../base/clock";
import type { Random } from "../base/random";
import type { ReportError } from "../base/report-error";
import { DynamicDifficultyConfig } from "../config/difficulty/dynamic-difficulty-config";
import { CandidateHolderConfig } from "../config/records/candidate-holder-config";
import {
  GamePropertyConfig,
  getRefreshPropertyPrice,
  getRotatePropertyPrice,
} from "../config/records/game-property-config";
import { GameRoundConfig, getRound } from "../config/records/game-round-config";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { SettingStore } from "../config/setting-store";
import type { CoinStore } from "../economy/coin-store";
import type { PropertyStore } from "../economy/property-store";
import type { GameScreen } from "../puzzle/canvas/game-screen";
import { CandidateHolder } from "../puzzle/engine/candidate-holder";
import { GameEngine } from "../puzzle/engine/game-engine";
import type { GameHost } from "../puzzle/engine/game-host";
import { Dealer } from "../puzzle/rules/dealer";
import { currentGame, emptyGame } from "../puzzle/rules/game-data";
import type { ThemeStore } from "../skins/theme-store";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** What every game store needs of the app. */
export interface GameServices {
  readonly preferences: SharedPreferenceHelper;
  readonly remoteConfig: RemoteConfigUtils;
  readonly settings: SettingStore;
  readonly themes: ThemeStore;
  readonly coins: CoinStore;
  readonly props: PropertyStore;
  readonly clock: Clock;
  readonly random: Random;
  readonly reportError: ReportError;
}

/** One endless game with everything around its engine: taken up, saved after every move, ended, begun anew. */
export class GameStore implements GameHost, GameScreen {
  readonly engine: GameEngine;
  @observable accessor loaded = false;
  @observable accessor gameOver = false;
  private readonly holder: CandidateHolder;

  constructor(private readonly services: GameServices) {
    const { remoteConfig, settings, themes, coins, props, clock, random, preferences, reportError } =
      services;
    this.holder = new CandidateHolder(coins, preferences, clock);
    this.engine = new GameEngine(this, {
      dealer: new Dealer(
        {
          get curve() {
            return settings.candidateDifficultyScoreConfigs;
          },
          get dynamicDifficulty() {
            return remoteConfig.read(DynamicDifficultyConfig);
          },
          get maxBigCandidate() {
            return settings.maxBigCandidate;
          },
        },
        random,
      ),
      purse: { coins, props },
      tuning: {
        getRound: (score) => getRound(remoteConfig.read(GameRoundConfig), score),
        getRotatePropertyPrice: (used) => getRotatePropertyPrice(remoteConfig.read(GamePropertyConfig), used),
        getRefreshPropertyPrice: (used) =>
          getRefreshPropertyPrice(remoteConfig.read(GamePropertyConfig), used),
        nextStyle: () => Math.floor(random() * themes.gameTheme.blockStyleTypes.length),
      },
      holder: this.holder,
      reportError,
    });
  }

  async startGame(): Promise<void> {
    const { preferences, remoteConfig } = this.services;
    const [saved, wantsRotate] = await Promise.all([
      preferences.read(currentGame),
      preferences.read(preferenceKeys.isCandidateCanRotate),
      this.holder.initialize(remoteConfig.read(CandidateHolderConfig)),
    ]);
    runInAction(() => {
      this.engine.wantsRotate = wantsRotate;
      this.engine.start(saved ?? emptyGame);
      this.loaded = true;
    });
  }

  didSettle(): void {
    void this.services.preferences.write(currentGame, { ...emptyGame, ...this.engine.save() });
  }

  didEnd(): void {
    void this.services.preferences.remove(currentGame);
  }

  didPay(): void {}
  didDrop(): void {}
  didWipe(): void {}
  didCompleteRound(): void {}
  didRefill(): void {}

  readonly bestToBeat = undefined;
  readonly beatenBest = undefined;
  readonly isCelebrating = false;
  onClickGameBtn(): void {}
  onHolderLocked(): void {}
  onMultiLineWipe(): void {}
  @action onGameOver(): void {
    this.gameOver = true;
  }
}
