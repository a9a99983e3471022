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

/** What the page shows of the game's progress. What it brings is the player's already. */
interface GameProgress {
  onRoundCompleted?(completed: CompletedRound): void;
  /** Enough lines went at once for a coin each. */
  onBigWipe?(wiped: WipedData): void;
}

/** What is stored beside a game that goes on. */
interface TakenUp {
  readonly announced?: ReadonlySet<BestScoreType>;
  readonly terms?: GameTerms | undefined;
}

/** One endless game with everything around its engine: taken up, saved after every move, ended, begun anew. */
export class GameStore implements GameHost, GameScreen {
  readonly engine: GameEngine;
  readonly play: ClassicPlay;
  readonly holder: CandidateHolder;
  readonly bests: BestScores;
  readonly playTime: PlayTime;
  readonly levels: LevelReports;
  /** The shapes that the player has met, whatever the game. */
  shownShapes: CandidateShownChecker | undefined;
  isFirstEndlessGame = false;
  dynamicDifficulty = DynamicDifficultyConfig.fallback;
  @observable accessor loaded = false;
  /** The player is being told how it went. */
  @observable accessor isFinished = false;

  private readonly reports: PlayReports;
  private readonly tuning: EndlessTuning;
  /** The player's record as the game found it. */
  recordBefore: FirestoreUser | undefined;
  /** What the game was begun or taken up with. */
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

  /** Takes up the game that was left unfinished, or begins one. */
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
      // What the player can pay may decide whether the game goes on.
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
        this.reports.didTakeUp();
      } else this.beginAnew();
      this.loaded = true;
    });
    void this.levels.didBegin();
  }

  /** A new game takes the place of the one that is over, or that the player gives up for a replay. */
  @action reStartGame({ replay = false } = {}): void {
    if (replay) this.giveUp();
    this.endFirstGame();
    this.playTime.reset();
    this.reports.reset();
    this.beginAnew();
    if (!replay) void this.levels.didBegin();
  }

  /** The player gives the game up for another one. */
  restart(): void {
    this.reStartGame({ replay: true });
  }

  onLeave(result: "exit" | "home"): void {
    void this.levels.didLeave(result);
  }

  /** A game is dealt in the same way to its end, unless its player turns out to be a skilled one. */
  reloadDynamicDifficultyConfig(): void {
    this.dynamicDifficulty = this.services.remoteConfig.read(DynamicDifficultyConfig);
  }

  resume(): void {
    this.playTime.resume();
  }

  /** Something covers the game, or the player leaves it: they may never come back to this run. */
  pause(): void {
    this.playTime.pause();
    if (this.loaded) this.save();
  }

  /** The rounds of the running game, with what multiplies their rewards. */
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

  /** The game's gains are the player's from now on, whatever becomes of the page. */
  didEnd(): void {
    this.playTime.pause();
    const { score, step } = this.engine;
    // A best that the last move has beaten is for the pages after the end.
    this.bests.didShow();
    // One that is taken up lost has been told before.
    if (this.loaded) this.levels.didLose();
    void claimCups(this.services, score, `${this.begun.id}-${step}`);
  }

  /** Called when the player is told how the game went. Until then it waits for them, even if the app is killed. */
  @action finishGame(): void {
    this.isFinished = true;
    void this.services.preferences.remove(currentGame);
    this.bests.end();
    void this.levels.didEnd();
    this.endFirstGame();
  }

  /** No cups for it, but a best is a best. */
  private giveUp(): void {
    this.services.ranking.updateScoreAndLevel(this.engine.score);
    void this.levels.didReplay();
  }

  private beginAnew(): void {
    this.holder.resetData();
    this.begin({ ...emptyGame, id: `${this.services.clock.now()}` });
  }

  private begin(data: GameData, { announced, terms }: TakenUp = {}): void {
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
