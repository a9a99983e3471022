import { action, computed, observable, observableRef, reaction } from "mobx";
import { DateTimeUtils } from "../base/calendar";
import { type Cancel, type Clock, day, minute } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { TimerUtil } from "../base/timer-util";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { finishedGames, preferenceKeys } from "../storage/preference-keys";
import { gameOverCountTotal } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import type { ActivityAwards } from "./activity-awards";
import { ActivityPositions, type Turn } from "./activity-positions";
import type { ActivityResources } from "./activity-resources";
import { type ActivityLevelState, type BAActivity, guideActivityId, levelStateAt } from "./rules/activity";
import {
  type ActivityCursor,
  cursorFor,
  getEndDate,
  getIndex,
  getOffset,
  oneWeek,
} from "./rules/activity-cursor";
import type { ActivityGameState } from "./rules/activity-game-state";
import { ActivityList } from "./rules/activity-list";

interface ActivityServices {
  readonly resources: ActivityResources;
  readonly loadList: () => Promise<unknown>;
  readonly preferences: SharedPreferenceHelper;
  readonly awards: ActivityAwards;
  readonly analytics: Pick<AnalyticsUtil, "setBPlay">;
  readonly clock: Pick<Clock, "now">;
  readonly timers: Pick<TimerUtil, "delayed">;
  readonly reportError: ReportError;
}

// In milliseconds.
/** How long the guide's finished plant is shown before the week's activity replaces it. */
const afterGuide = 5000;

const tag = "Activity";

/** The running activity and the player's progress in it. */
export class ActivityController {
  /** The level that is shown. It may already be won: the next one appears when the player has seen that. */
  @observable accessor levelIndex = 0;
  @observable accessor remainTime = "";
  /** Whether the player has finished a game, and so has or is about to get an activity. `undefined` until known. */
  @observable accessor isExpected: boolean | undefined;
  readonly resources: ActivityResources;
  @observableRef private accessor turn: Turn | undefined;
  /** The next level to play, as stored. */
  private reached = 0;
  private readonly positions: ActivityPositions;
  private isPlaying = false;
  private isWatching = false;
  private list: ActivityList | undefined;
  private cursor: ActivityCursor | undefined;
  private starting: Promise<void> | undefined;

  constructor(private readonly services: ActivityServices) {
    this.resources = services.resources;
    this.positions = new ActivityPositions(services);
    reaction(
      () => this.activity && `${this.activity.id}/${this.levelIndex}`,
      (level) => level && Log.d(`activity index ${level}`, tag),
    );
  }

  /** `undefined` until the player has finished a game in any mode. */
  get activity(): BAActivity | undefined {
    return this.turn?.activity;
  }

  @computed get levelState(): ActivityLevelState | undefined {
    return this.activity && levelStateAt(this.activity, this.levelIndex);
  }

  get isFinished(): boolean {
    return this.levelState !== undefined && !this.levelState.level;
  }

  /** The path of the plant's current picture in the folder of all packs. */
  get stuffPicture(): string | undefined {
    return this.levelState && this.resources.pictureAfter(this.levelState.groupLevel - 1);
  }

  get title(): string | undefined {
    return this.resources.title;
  }

  /** The activity's week is over, though a running level can still be finished. The guide has no week. */
  get isOver(): boolean {
    const { turn, cursor } = this;
    if (!turn || !cursor || turn.activity.id === guideActivityId) return false;
    return turn.offset !== getOffset(cursor, this.services.clock.now());
  }

  /** To be called when the player may have finished a game: the first one starts the first activity. */
  async afterFinishLevel(): Promise<void> {
    if (this.activity) return;
    this.starting ??= this.start().catch((error) => {
      this.services.reportError(error, "activity start");
      this.expect(false);
    });
    await this.starting;
    this.starting = undefined;
  }

  /** Testers have changed the date: starts that day's activity, as when the app starts. */
  async initForTest(): Promise<void> {
    await this.starting;
    this.cursor = undefined;
    this.clear();
    await this.afterFinishLevel();
  }

  /** Keeps the activity while its levels are played, whatever the date, until the returned function is called. */
  play(): Cancel {
    this.isPlaying = true;
    return () => {
      this.isPlaying = false;
      this.nextLevel();
      this.refresh();
    };
  }

  /** Stores at once that the level is won, since the page may be closed at any moment. */
  win(): void {
    const { turn, levelIndex } = this;
    if (!turn || this.isFinished || this.reached > levelIndex) return;
    this.reached = levelIndex + 1;
    this.positions.save(turn, this.reached);
    void this.countGame();
    void this.earnAward();
  }

  /** The player has seen that the level is won. */
  @action nextLevel(): void {
    if (this.levelIndex === this.reached) return;
    this.levelIndex = this.reached;
    const { turn } = this;
    if (!this.isFinished || turn?.activity.id !== guideActivityId) return;
    this.services.timers.delayed(afterGuide, () => turn === this.turn && this.reset());
  }

  /** For testers: jumps to any level. The plant grows to match, but no game is counted. */
  goTo(levelIndex: number): void {
    if (!this.turn || levelIndex > this.turn.activity.levels.length) return;
    this.reached = levelIndex;
    this.positions.save(this.turn, levelIndex);
    void this.earnAward();
    this.nextLevel();
  }

  /** Loads the pack, again if that has failed before. */
  async onReloadActivityRes(): Promise<void> {
    if (!this.activity) return;
    await this.resources.load(this.activity.id);
    await this.earnAward();
    if (!this.resources.failed) await this.services.awards.complete();
  }

  private async start(): Promise<void> {
    const { preferences, loadList } = this.services;
    this.expect((await gameOverCountTotal(preferences)) > 0);
    if (!this.isExpected) return;
    this.list ??= new ActivityList(await loadList());
    const saved = await this.positions.load();
    this.cursor ??= await this.chooseCursor(this.list, saved);
    const { guide } = this.list;
    // New players start with the guide.
    const { activityId = guide?.id, levelIndex = 0 } = saved ?? {};
    if (guide && activityId === guide.id && levelIndex < guide.levels.length) this.begin(guide, levelIndex);
    else this.reset();
  }

  @action private expect(isExpected: boolean): void {
    if (!isExpected && this.isExpected === undefined) Log.d("play any game first", tag);
    this.isExpected = isExpected;
  }

  /** Players who were in the middle of an activity when the calendar changed keep the old one until it ends. */
  private async chooseCursor(
    list: ActivityList,
    saved: ActivityGameState | undefined,
  ): Promise<ActivityCursor> {
    const { preferences, clock } = this.services;
    if ((await preferences.read(preferenceKeys.activityVersion)) >= 1) return oneWeek;
    const cursor = cursorFor(saved, list.ids, clock.now());
    if (cursor.daysPerActivity === 7)
      await preferences.update(preferenceKeys.activityVersion, (version) => version + 1);
    return cursor;
  }

  @action private begin(activity: BAActivity | undefined, levelIndex?: number): void {
    const { cursor } = this;
    this.turn = activity &&
      cursor && {
        activity,
        offset: activity.id === guideActivityId ? 0 : getOffset(cursor, this.services.clock.now()),
      };
    this.reached = levelIndex ?? (this.turn ? this.positions.levelIn(this.turn) : 0);
    this.levelIndex = this.reached;
    this.refresh();
    void this.onReloadActivityRes();
  }

  @action private clear(): void {
    this.turn = undefined;
  }

  /** Switches to the activity of the current date, where the player left it. */
  private reset(): void {
    const activity = this.cursor && this.list?.at(getIndex(this.cursor, this.services.clock.now()));
    this.begin(activity);
    if (this.turn) this.positions.save(this.turn, this.reached);
  }

  /** Called once a minute, and whenever something has changed. */
  @action private refresh(): void {
    const { clock, timers } = this.services;
    if (!this.turn || !this.cursor) return;
    if (this.isOver && !this.isPlaying) {
      this.reset();
      return;
    }
    const left = getEndDate(this.cursor, clock.now()) - clock.now();
    this.remainTime = left < day ? DateTimeUtils.formatHM(left) : DateTimeUtils.formatDH(left);
    if (this.isWatching) return;
    this.isWatching = true;
    timers.delayed(minute, () => {
      this.isWatching = false;
      this.refresh();
    });
  }

  private async countGame(): Promise<void> {
    const { preferences, analytics } = this.services;
    await preferences.update(finishedGames.activity, (count) => count + 1);
    analytics.setBPlay(await gameOverCountTotal(preferences));
  }

  /** The trophy shows the plant as it looks after the finished groups. */
  private async earnAward(): Promise<void> {
    const { turn, reached } = this;
    const finishedGroups = turn ? levelStateAt(turn.activity, reached).groupLevel - 1 : 0;
    if (turn && finishedGroups > 0)
      await this.services.awards.earn(turn.activity.id, turn.offset, finishedGroups);
  }
}
