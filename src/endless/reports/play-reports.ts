import type { RemoteConfigUtils } from "../../config/remote-config-utils";
import type { Drop, GameHost, PaidUse } from "../../puzzle/engine/game-host";
import type { TrayPiece } from "../../puzzle/engine/tray-piece";
import type { Deal } from "../../puzzle/rules/dealer";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { DetailReports } from "./detail-reports";
import { DropReports } from "./drop-reports";
import { DynamicDifficultyReporter } from "./dynamic-difficulty-reporter";
import { SkilledUserDetector } from "./skilled-user-detector";
import { WipeReports } from "./wipe-reports";

interface ReportServices {
  readonly preferences: SharedPreferenceHelper;
  readonly analytics: AnalyticsUtil;
  readonly remoteConfig: RemoteConfigUtils;
}

interface ReportedGame {
  readonly engine: { readonly step: number; readonly pieces: readonly TrayPiece[] };
  readonly isFirstEndlessGame: boolean;
}

/** Hears every move of an endless game, and tells analytics what there is to learn from it. */
export class PlayReports implements Pick<GameHost, "didPay" | "didDrop" | "didWipe" | "didRefill"> {
  private readonly drops: DropReports;
  private readonly wipes: WipeReports;
  private readonly details: DetailReports;
  private readonly puzzles: DynamicDifficultyReporter;
  private readonly skill: SkilledUserDetector;

  constructor(
    private readonly game: ReportedGame,
    private readonly services: ReportServices,
  ) {
    const { preferences, analytics, remoteConfig } = services;
    this.drops = new DropReports(preferences, analytics);
    this.wipes = new WipeReports(preferences, analytics, remoteConfig);
    this.details = new DetailReports(preferences, analytics, remoteConfig);
    this.puzzles = new DynamicDifficultyReporter(preferences, analytics);
    this.skill = new SkilledUserDetector(preferences, analytics, () => remoteConfig.reInit());
  }

  initialize(): Promise<void> {
    return this.puzzles.initialize();
  }

  /** Another game begins. */
  reset(): void {
    this.wipes.reset();
    this.puzzles.resetCurrentCount();
    this.skill.resetCurrentCount();
  }

  didPay(use: PaidUse, coins: number): void {
    const { analytics } = this.services;
    if (use === "holder") {
      analytics.logEventEx("holder_used", { itemCategory: coins > 0 ? "paid" : "free", value: coins });
    } else analytics.logEvent(`${use}_used`, { coins_cost: coins });
  }

  didDrop({ matched }: Drop): void {
    const { step } = this.game.engine;
    this.puzzles.onCandidateFilled(matched.shape);
    // The detailed report tells the new count.
    void this.drops.didDrop(this.game.isFirstEndlessGame).then(() => this.details.didDrop(matched, step));
  }

  didWipe(wiped: WipedData, combo: number): void {
    const { engine, isFirstEndlessGame } = this.game;
    void this.wipes.didWipe(wiped, combo, engine.step, isFirstEndlessGame);
    void this.skill.detect(engine.step, wiped.lineCount, combo >= 2);
  }

  didRefill({ generated }: Deal): void {
    const { pieces, step } = this.game.engine;
    this.puzzles.onCandidatesGenerated(generated);
    void this.details.didRefill(pieces, generated ? "dynamic" : "random", step);
  }

  /** Saved with the game. */
  save(): void {
    void this.puzzles.saveRecord();
  }
}
