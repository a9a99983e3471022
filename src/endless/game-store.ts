import { action, observable, runInAction } from "mobx";
import { PlayTime } from "../base/play-time";
import { randomInt } from "../base/random";
import { ClassicPlay } from "../classic/classic-play";
import type { GameServices, PlayServices } from "../classic/game-services";
import type { GameRoundConfig } from "../config/records/game-round-config";
import { BestScores } from "../player/best-scores";
import { claimCups } from "../player/claim-cups";
import type { FirestoreUser } from "../player/firestore-user";
import type { GameScreen } from "../puzzle/canvas/game-screen";
import { DynamicDifficultyConfig } from "../puzzle/difficulty/dynamic-difficulty-config";
import { GameEngine } from "../puzzle/engine/game-engine";
import type { Drop, GameHost, PaidUse } from "../puzzle/engine/game-host";
import { CandidateShownChecker } from "../puzzle/rules/candidate-shown-checker";
import { type Deal, Dealer } from "../puzzle/rules/dealer";
import { currentGame, emptyGame, type GameData } from "../puzzle/rules/game-data";
import type { WipedData } from "../puzzle/rules/wiped-data";
import { preferenceKeys } from "../storage/preference-keys";
import { type BestScoreType, gameBestShowedHistory } from "../storage/preference-operations";
import { CandidateHolder } from "./candidate-holder";
import { endlessDealing } from "./endless-dealing";
import { currentGameTerms, EndlessTuning, type GameTerms } from "./endless-tuning";
import { LevelReports } from "./reports/level-reports";
import { PlayReports } from "./reports/play-reports";

type EndlessServices = PlayServices & Pick<GameServices, "ranking">;

/** A round of this game that was just completed, and the coins that it has paid. */
export interface CompletedRound {
  readonly round: number;
  readonly coins: number;
}

/** How the page shows the game's progress. The coins are already paid. */
interface GameProgress {
  onRoundCompleted?(completed: CompletedRound): void;
  /** Enough lines were wiped at once to earn a coin each. */
  onBigWipe?(wiped: WipedData): void;
}

/** What is stored next to a game that continues. */
interface SavedExtras {
  readonly announced?: ReadonlySet<BestScoreType>;
  readonly terms?: GameTerms | undefined;
}

/** One endless game with everything around its engine: continued, saved after every move, ended, restarted. */
export class GameStore implements GameHost, GameScreen {
  readonly engine: GameEngine;
  readonly play: ClassicPlay;
  readonly holder: CandidateHolder;
  readonly bests: BestScores;
  readonly playTime: PlayTime;
  readonly levels: LevelReports;
  /** The shapes that the player has seen in any game. */
  shownShapes: CandidateShownChecker | undefined;
  isFirstEndlessGame = false;
  dynamicDifficulty = DynamicDifficultyConfig.fallback;
  @observable accessor loaded = false;
  /** Whether the player is being shown the result. */
  @observable accessor isFinished = false;

  private readonly reports: PlayReports;
  private readonly tuning: EndlessTuning;
  /** The player's record at the start of the game. */
  recordBefore: FirestoreUser | undefined;
  /** The saved or empty game from which this one started. */
  private begun = emptyGame;

  constructor(
    private readonly services: EndlessServices,
    private readonly progress: GameProgress,
  ) {
    const { preferences, remoteConfig, ranking, coins, props, clock, random, reportError, loggerFile } =
      services;
    this.holder = new CandidateHolder(coins, preferences, remoteConfig, clock);
    this.tuning = new EndlessTuning(services);
    this.engine = new GameEngine(this, {
      dealer: new Dealer(endlessDealing(services, this), random),
      purse: { coins, props },
      tuning: this.tuning,
      holder: this.holder,
      reportError,
      loggerFile,
    });
    this.play = new ClassicPlay(this.engine, services);
    this.bests = new BestScores(this.engine, ranking, preferences);
    this.playTime = new PlayTime(clock);
    this.levels = new LevelReports(this, services);
    this.reports = new PlayReports(this, services);
  }

  dispose(): void {
    this.play.dispose();
    this.engine.dispose();
  }

  /** Continues the unfinished game, or starts a new one. */
  async startGame(): Promise<void> {
    const { preferences, ranking, coins, props } = this.services;
    const [saved, terms, announced, shownShapes, isFirst, wantsRotate] = await Promise.all([
      preferences.read(currentGame),
      preferences.read(currentGameTerms),
      gameBestShowedHistory(preferences),
      preferences.read(preferenceKeys.candidatesShownHistory),
      preferences.read(preferenceKeys.firstPlayEndless),
      preferences.read(preferenceKeys.isCandidateCanRotate),
      this.holder.initialize(),
      this.reports.initialize(),
      // Whether the game continues may depend on what the player can pay for.
      ranking.ready,
      coins.ready,
      props.ready,
    ]);
    this.shownShapes = new CandidateShownChecker(shownShapes, (history) => {
      void preferences.write(preferenceKeys.candidatesShownHistory, history);
    });
    this.isFirstEndlessGame = isFirst;
    runInAction(() => {
      this.engine.wantsRotate = wantsRotate;
      if (saved) {
        this.begin(saved, { announced, terms });
        this.reports.didContinue();
      } else this.beginNew();
      this.loaded = true;
    });
    void this.levels.didBegin();
  }

  /** Starts a new game after one that is over, or that the player abandons for a replay. */
  @action reStartGame({ replay = false } = {}): void {
    if (replay) this.giveUp();
    this.endFirstGame();
    this.playTime.reset();
    this.reports.reset();
    this.beginNew();
    if (!replay) void this.levels.didBegin();
  }

  /** The player abandons the game for another one. */
  restart(): void {
    this.reStartGame({ replay: true });
  }

  onLeave(result: "exit" | "home"): void {
    void this.levels.didLeave(result);
  }

  /** A game keeps its way of dealing to the end, unless the player turns out to be skilled. */
  reloadDynamicDifficultyConfig(): void {
    this.dynamicDifficulty = this.services.remoteConfig.read(DynamicDifficultyConfig);
  }

  resume(): void {
    this.playTime.resume();
  }

  /** Something covers the game, or the player leaves it and may never come back. */
  pause(): void {
    this.playTime.pause();
    if (this.loaded) this.save();
  }

  /** The rounds of the running game, with the multipliers of their rewards. */
  get rounds(): GameRoundConfig {
    return this.tuning.rounds;
  }

  get bestToBeat() {
    return this.bests.next;
  }

  get beatenBest() {
    return this.bests.beaten;
  }

  get isCelebrating(): boolean {
    return this.bests.showBestScoreAnim !== undefined;
  }

  get speaksPraise(): boolean {
    return this.services.remoteConfig.getString("game_score_audio") === "1";
  }

  didPay(use: PaidUse, coins: number): void {
    this.reports.didPay(use, coins);
  }

  didTurnBack(): void {
    this.reports.didTurnBack();
  }

  didDrop(drop: Drop): void {
    this.reports.didDrop(drop);
    this.bests.checkIsShowBestScore();
    this.services.tasks.updateScoreTask(drop.points);
  }

  didWipe(wiped: WipedData, combo: number): void {
    this.reports.didWipe(wiped, combo);
    this.services.tasks.updateWipeTask(combo, wiped.lineCount);
    if (this.play.payBigWipe(wiped)) this.progress.onBigWipe?.(wiped);
  }

  didCompleteRound(round: number): void {
    const coins = 5 + randomInt(this.services.random, 4);
    this.play.pay(coins, "round_normal_reward");
    this.services.tasks.updateRoundTask();
    this.progress.onRoundCompleted?.({ round, coins });
  }

  didRefill(deal: Deal): void {
    this.reports.didRefill(deal);
  }

  didSettle(): void {
    this.save();
  }

  /** The game's gains belong to the player from now on, even if the page is closed. */
  didEnd(): void {
    this.playTime.pause();
    const { score, step } = this.engine;
    // If the last move has beaten a best, the pages after the end celebrate it.
    this.bests.didShow();
    // If a saved game was already lost, that has been reported before.
    if (this.loaded) this.levels.didLose();
    void claimCups(this.services, score, `${this.begun.id}-${step}`);
  }

  /** Called when the player is shown the result. Until then the lost game stays saved, even if the app is killed. */
  @action finishGame(): void {
    this.isFinished = true;
    void this.services.preferences.remove(currentGame);
    this.bests.end();
    void this.levels.didEnd();
    this.endFirstGame();
  }

  /** An abandoned game earns no cups, but its score can still be a new best. */
  private giveUp(): void {
    this.services.ranking.updateScoreAndLevel(this.engine.score);
    void this.levels.didReplay();
  }

  private beginNew(): void {
    this.holder.resetData();
    this.begin({ ...emptyGame, id: `${this.services.clock.now()}` });
  }

  private begin(data: GameData, { announced, terms }: SavedExtras = {}): void {
    void this.services.preferences.write(currentGameTerms, this.tuning.begin(terms));
    this.begun = data;
    this.reloadDynamicDifficultyConfig();
    this.recordBefore = this.services.ranking.user;
    this.play.begin();
    this.isFinished = false;
    this.bests.begin(announced);
    this.engine.start(data);
  }

  private save(): void {
    if (this.play.gameOver) return;
    void this.services.preferences.write(currentGame, { ...this.begun, ...this.engine.save() });
    this.reports.save();
  }

  private endFirstGame(): void {
    if (!this.isFirstEndlessGame) return;
    this.isFirstEndlessGame = false;
    void this.services.preferences.write(preferenceKeys.firstPlayEndless, false);
  }
}
