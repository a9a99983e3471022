import { action, computed, observable } from "mobx";
import { watchOffer } from "../../ads/watch-video";
import type { Cancel } from "../../base/clock";
import { PlayTime } from "../../base/play-time";
import { randomInt } from "../../base/random";
import { ClassicPlay } from "../../classic/classic-play";
import type { GameServices, PlayServices } from "../../classic/game-services";
import { MoveReports } from "../../classic/reports/move-reports";
import { GamePropertyConfig } from "../../config/records/game-property-config";
import type { GameScreen } from "../../puzzle/canvas/game-screen";
import { DynamicDifficultyConfig } from "../../puzzle/difficulty/dynamic-difficulty-config";
import { dealerWithItems } from "../../puzzle/engine/dealer-with-items";
import { GameEngine } from "../../puzzle/engine/game-engine";
import type { GameHost, Outcome, PaidUse } from "../../puzzle/engine/game-host";
import type { TrayDealer } from "../../puzzle/engine/game-tuning";
import type { HolderRules } from "../../puzzle/engine/holder-rules";
import { BlockData } from "../../puzzle/rules/block-data";
import { type BoardCells, emptyBoard } from "../../puzzle/rules/board-cells";
import { Dealer } from "../../puzzle/rules/dealer";
import { emptyGame } from "../../puzzle/rules/game-data";
import { type CollectedItem, withItems } from "../../puzzle/rules/items";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import { styleCounter } from "../../skins/style-counter";
import { preferenceKeys } from "../../storage/preference-keys";
import type { ChallengeStore } from "../challenge-store";
import { monthItem } from "../rules/challenge-pictures";
import { getRandomCoinForCandidate } from "../rules/game-daily-challenge-config";
import { ChallengeReports } from "./challenge-reports";
import { lessonBoard, lessonGap, lessonTray } from "./daily-lesson";

/** How many items have to be collected to win a day. */
export const target = 20;
const itemsOnBoard = 4;
const item = 1;
/** In milliseconds: time to see the lesson's row wiped before the day's game begins. */
const restAfterLesson = 997;

const freeHolder: HolderRules = {
  price: 0,
  status: (holdsPiece) => (holdsPiece ? "exist" : "free"),
  onMoveIn: () => 0,
};

/** One game of a day's challenge, won by collecting enough items. Unfinished games aren't saved. */
export class ChallengeGameStore implements GameHost, GameScreen {
  readonly engine: GameEngine;
  readonly play: ClassicPlay;
  readonly holder = freeHolder;
  readonly playTime: PlayTime;
  readonly reports: ChallengeReports;
  private readonly moves: MoveReports;
  readonly itemPictures: ReadonlyMap<number, string>;
  @observable accessor collected = 0;
  /** The lesson is running, which shows what to collect. */
  @observable accessor isLesson = false;
  @observable accessor loaded = false;
  /** The player has claimed the day's coins, with or without a video. */
  isClaimed = false;
  private prices = GamePropertyConfig.fallback;
  private cancelLesson: Cancel = () => {};
  /** Whether taps turn pieces, as the player has set it in the endless game. */
  private turnsPieces = true;

  constructor(
    private readonly services: PlayServices & Pick<GameServices, "ads">,
    private readonly challenge: ChallengeStore,
    readonly day: number,
    /** A move has wiped enough lines to earn coins. */
    private readonly onBigWipe: (wiped: WipedData) => void,
  ) {
    const { coins, props, themes, random, clock, reportError, loggerFile } = services;
    this.itemPictures = new Map([[item, monthItem(day)]]);
    this.playTime = new PlayTime(clock);
    this.reports = new ChallengeReports(this, services);
    this.moves = new MoveReports("daily", this, services);
    this.engine = new GameEngine(this, {
      dealer: this.dealer(),
      purse: { coins, props },
      tuning: {
        // Only items count here, so drops earn no points.
        getProgress: () => 0,
        prices: () => this.prices,
        nextStyle: styleCounter(() => themes.gameTheme, random),
        isWon: () => (this.isLesson ? this.collected > 0 : this.isWon),
      },
      // The lesson's piece can't be parked: it has to go onto the board.
      holder: { ...freeHolder, status: (holds) => (this.isLesson ? "lock" : freeHolder.status(holds)) },
      reportError,
      loggerFile,
    });
    this.play = new ClassicPlay(this.engine, services);
  }

  dispose(): void {
    this.cancelLesson();
    this.play.dispose();
    this.engine.dispose();
  }

  @computed get isWon(): boolean {
    return !this.isLesson && this.collected >= target;
  }

  get markedCells(): ReadonlySet<number> | undefined {
    return this.isLesson && this.collected === 0 ? lessonGap : undefined;
  }

  get step(): number | undefined {
    return this.isLesson ? 0 : undefined;
  }

  get nextMove(): "place" | undefined {
    return this.markedCells && "place";
  }

  async startGame(): Promise<void> {
    const { preferences, coins, props } = this.services;
    const [isLesson, turnsPieces] = await Promise.all([
      preferences.read(preferenceKeys.dailyUserGuide),
      preferences.read(preferenceKeys.isCandidateCanRotate),
      this.challenge.ready,
      coins.ready,
      props.ready,
    ]);
    this.turnsPieces = turnsPieces;
    if (isLesson) this.beginLesson();
    else this.begin();
    void this.reports.didOpen();
  }

  /** The player restarts the game from its menu. */
  restart(): void {
    void this.reports.didReplay();
    this.begin();
  }

  /** A lost game is logged as ended, even if the player leaves before the result is shown. */
  onLeave(result: "exit" | "home"): void {
    if (this.engine.outcome === "lost") void this.reports.didEnd();
    else if (!this.isWon) void this.reports.didLeave(result);
  }

  /** Starts the day from the beginning. */
  @action begin(): void {
    this.prices = this.services.remoteConfig.read(GamePropertyConfig);
    if (this.isLesson || !this.loaded) this.engine.wantsRotate = this.turnsPieces;
    this.isLesson = false;
    this.collected = 0;
    this.isClaimed = false;
    this.play.begin();
    this.playTime.reset();
    this.moves.reset();
    this.engine.start({ ...emptyGame, currentBoardData: this.startBoard() });
    this.loaded = true;
  }

  didPay(use: PaidUse, coins: number): void {
    // Parking a piece is free here, so it isn't logged.
    if (use !== "holder") this.moves.didPay(use, coins);
  }

  didDrop(): void {
    void this.moves.didDrop();
  }

  didCollect(items: readonly CollectedItem[]): void {
    this.collected = Math.min(target, this.collected + items.length);
  }

  didEnd(outcome: Outcome): void {
    if (!this.isLesson) {
      this.playTime.pause();
      this.reports.didStop();
    }
    if (outcome !== "won") return;
    const { tasks, preferences, clock } = this.services;
    if (this.isLesson) {
      void preferences.write(preferenceKeys.dailyUserGuide, false);
      this.cancelLesson = clock.after(restAfterLesson, () => this.begin());
      return;
    }
    this.challenge.addDailyChallenge(this.day);
    tasks.updateChallengeTask(this.day);
    this.payDay();
    void this.reports.didEnd();
  }

  /**
   * Claims the coins of a won day, which are already paid, and returns their number, or 0 if they are already claimed
   * or the player has closed the video that doubles them.
   */
  async claimDay(withVideo: boolean): Promise<number> {
    if (this.isClaimed) return 0;
    this.isClaimed = true;
    if (!withVideo) return target;
    this.isClaimed = await watchOffer(this.services, "daily_challenge");
    if (!this.isClaimed) return 0;
    this.payDay();
    return 2 * target;
  }

  didWipe(wiped: WipedData, combo: number): void {
    if (this.isLesson) return;
    this.moves.didWipe(wiped, combo);
    this.services.tasks.updateWipeTask(combo, wiped.lineCount);
    if (this.play.payBigWipe(wiped)) this.onBigWipe(wiped);
  }

  /** Pays one coin for each item. A video pays them a second time. */
  private payDay(): void {
    this.play.pay(target, "daily_challenge");
  }

  @action private beginLesson(): void {
    this.isLesson = true;
    this.engine.start({ ...emptyGame, currentBoardData: lessonBoard, currentCandidateList: lessonTray });
    this.loaded = true;
  }

  /** Two items may end up in the same cell. */
  private startBoard(): BoardCells {
    const board = [...emptyBoard];
    for (let placed = 0; placed < itemsOnBoard; placed++) {
      board[randomInt(this.services.random, board.length - 1)] = BlockData.collection(item, 1);
    }
    return board;
  }

  /** Deals as in other games, with the challenge's own difficulty curve, and puts items on the pieces. */
  private dealer(): TrayDealer {
    const { difficulty, random } = this.services;
    const dealer = new Dealer(
      {
        curveBy: "step",
        get curve() {
          return difficulty.candidateDifficultyDailyScoreConfigs;
        },
        dynamicDifficulty: DynamicDifficultyConfig.fallback,
        get maxBigCandidate() {
          return difficulty.maxBigCandidate;
        },
      },
      random,
    );
    return dealerWithItems(dealer, (shape) => {
      const { gameDailyConfig, finishedDays } = this.challenge;
      const missing = target - itemsOnBoard;
      const count = getRandomCoinForCandidate(gameDailyConfig, missing, finishedDays.size, random);
      return withItems(shape, new Array<number>(count).fill(item), random);
    });
  }
}
