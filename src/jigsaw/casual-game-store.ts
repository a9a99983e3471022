import { action, observable } from "mobx";
import type { Clock } from "../base/clock";
import { PlayTime } from "../base/play-time";
import type { Random } from "../base/random";
import type { TaskStore } from "../daily/tasks/task-store";
import type { CoinStore } from "../economy/coin-store";
import type { PropertyStore } from "../economy/property-store";
import { Log } from "../reporting/log";
import { styleCounter } from "../skins/style-counter";
import { colorful } from "../skins/themes/colorful";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import type { CasualLevelStore } from "./casual-level-store";
import type { CasualReports } from "./casual-reports";
import { CasualGameEngine, type CasualGameHost } from "./engine/casual-game-engine";
import type { LevelCatalogue } from "./level-catalogue";
import type { LevelSource } from "./level-source";
import { groupOf } from "./rules/casual-event-config";
import { type CasualGameData, currentCasualGame } from "./rules/casual-game-data";
import { restoredLevel } from "./rules/restored-level";

interface CasualStoreServices {
  readonly levels: CasualLevelStore;
  readonly preferences: SharedPreferenceHelper;
  readonly coins: Pick<CoinStore, "rewarded">;
  readonly props: PropertyStore;
  readonly reports: CasualReports;
  readonly tasks: Pick<TaskStore, "updateCasualTask">;
  readonly clock: Clock;
  readonly random: Random;
}

/** In coins: the reward for a finished group of levels, and the one with a video. */
export const groupReward = 5;
export const groupRewardWithVideo = 30;
const rewardSource = "block_jigsaw_big_round";

/** The jigsaw levels that are played on one page, one after another. */
export class CasualGameStore implements CasualGameHost {
  readonly engine: CasualGameEngine;
  readonly playTime: PlayTime;
  /** The current level, or the one that was just won while the next one is loading. */
  @observable accessor levelIndex = 0;
  /** Coins that a group of levels has paid, but that the player hasn't seen arrive: the page's balance omits them. */
  @observable accessor unseenReward = 0;
  hintCount = 0;
  replayCount = 0;

  constructor(
    private readonly services: CasualStoreServices,
    private readonly source: LevelSource,
  ) {
    this.engine = new CasualGameEngine(
      this,
      styleCounter(() => colorful, services.random),
    );
    this.playTime = new PlayTime(services.clock);
  }

  get catalogue(): LevelCatalogue | undefined {
    return this.source.catalogue;
  }

  /** Continues the unfinished level, or starts a new one. */
  async startGame(): Promise<void> {
    const { preferences, levels, reports } = this.services;
    await levels.ensureInitialized();
    reports.didBegin(levels);
    if (levels.maxCasualIndex === 0) reports.didOpenFirst();
    if (levels.curCasualIndex === 0) await this.giveFirstHints();
    const saved = await preferences.read(currentCasualGame);
    const fresh = await this.loadLevel();
    if (fresh) this.begin((saved?.id === fresh.id && restoredLevel(fresh, saved)) || fresh);
  }

  /** Starts the level after the one that was won. */
  async startNext(): Promise<void> {
    const { levels, reports } = this.services;
    reports.didBegin(levels);
    const level = await this.loadLevel();
    if (!level) return;
    this.playTime.reset();
    this.hintCount = 0;
    this.replayCount = 0;
    this.begin(level);
  }

  /** Restarts the level, and keeps the pieces that hints have placed. */
  reStartGame(): void {
    this.replayCount += 1;
    this.engine.restart();
  }

  /** For a video. It is used at once, so it isn't reported as earned; players who leave before keep it. */
  @action addHint(): void {
    this.services.props.hint += 1;
  }

  /** Returns false if the player has no hints left. */
  @action useHintProperty(): boolean {
    const { props } = this.services;
    if (props.hint < 1) return false;
    props.hint -= 1;
    this.hintCount += 1;
    this.engine.hint();
    return true;
  }

  didSettle(): void {
    const game = this.engine.save();
    if (game) void this.services.preferences.write(currentCasualGame, game);
  }

  /** The level counts from now on, even if the page is closed. */
  @action didWin(): void {
    const { levels, preferences, coins, reports, tasks } = this.services;
    reports.didWin(this);
    tasks.updateCasualTask();
    if (this.endsGroup) {
      this.unseenReward = groupReward;
      void coins.rewarded(groupReward, rewardSource);
    }
    void levels.next();
    void preferences.remove(currentCasualGame);
  }

  /** The player has watched a video for a larger reward. */
  @action multiplyReward(): void {
    void this.services.coins.rewarded(groupRewardWithVideo - this.unseenReward, rewardSource);
    this.unseenReward = groupRewardWithVideo;
  }

  /** The player has seen the reward arrive. */
  @action didSeeReward(): void {
    this.unseenReward = 0;
  }

  private get endsGroup(): boolean {
    const config = this.catalogue?.config;
    return config?.needGroup === true && groupOf(config, this.levelIndex).end === this.levelIndex + 1;
  }

  @action private begin(level: CasualGameData): void {
    this.levelIndex = this.services.levels.curCasualIndex;
    Log.d(`loadGameData ${this.levelIndex} ${level.id}`, "Game");
    const guideLevels = this.catalogue?.config.needGroup ? 2 : 1;
    this.engine.start(level, { index: this.levelIndex, isGuideLevel: this.levelIndex < guideLevels });
  }

  private loadLevel(): Promise<CasualGameData | undefined> {
    return this.source.load((catalogue) => catalogue.build(this.services.levels.curCasualIndex));
  }

  /** Given once per player, with the first level. */
  private async giveFirstHints(): Promise<void> {
    const { preferences, props } = this.services;
    await props.ready;
    if (await preferences.read(preferenceKeys.isCasualGameGuideReward)) return;
    void preferences.write(preferenceKeys.isCasualGameGuideReward, true);
    void props.rewarded("casual", { hint: 3 });
  }
}
