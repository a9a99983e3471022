import type { GameButton } from "../../canvas/game-button";
import type { CanvasPart, GameParts, PartsFactory } from "../../puzzle/canvas/game-parts";
import { ItemFlights } from "../../puzzle/canvas/praise/item-flights";
import { Praise, type PraiseServices } from "../../puzzle/canvas/praise/praise";
import type { Scene } from "../../puzzle/canvas/scene";
import type { Drop } from "../../puzzle/engine/game-host";
import { collectedItems } from "../../puzzle/rules/items";
import type { ActivityGame } from "./activity-game";
import { CollectionGoal } from "./collection-goal";
import { LevelBar } from "./level-bar";
import type { LevelGoal } from "./level-goal";
import type { LevelEvents, PlayedLevel } from "./played-level";
import { ScoreGoal } from "./score-goal";

export interface LevelParts extends GameParts {
  readonly bar: GoalBar;
}

/** The parts around a classic level's board: the goal above, and only the tray below. */
export const levelParts = (
  level: Pick<PlayedLevel, "isOpening">,
  game: ActivityGame,
  services: PraiseServices,
  events: Pick<LevelEvents, "onTapBar">,
): PartsFactory<LevelParts> => ({
  hasPropRow: false,
  create: ({ bar: scene, above, isAiming }) => {
    const bar = new LevelBar(scene.stage, scene.layout.barRect, events);
    const isScore = game.level.type === "score";
    const goal = new (isScore ? ScoreGoal : CollectionGoal)(scene.stage, bar.inner, game);
    const praise = isScore
      ? new WipePraise(new Praise(above, services, isAiming))
      : new Collecting(above, goal);
    return { bar: new GoalBar(level, bar, goal), praise };
  },
});

class GoalBar implements CanvasPart {
  readonly places = {};

  constructor(
    private readonly level: Pick<PlayedLevel, "isOpening">,
    readonly bar: LevelBar,
    readonly goal: LevelGoal,
  ) {}

  get buttons(): readonly GameButton[] {
    return this.bar.buttons;
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.bar.render(canvas);
    this.goal.renderProgress?.(canvas);
    // Until then, the goal is shown large and flies here.
    if (!this.level.isOpening) this.goal.render(canvas);
  }
}

/** Shows points only for drops that wipe something. */
class WipePraise {
  constructor(private readonly praise: Praise) {}

  showDrop(drop: Drop): void {
    if (drop.wiped.willWipe) this.praise.showDrop(drop);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.praise.render(canvas);
  }
}

/** Collection levels have no points: the collected items fly to the bar. */
class Collecting {
  private readonly flights: ItemFlights;

  constructor(
    private readonly scene: Scene,
    goal: LevelGoal,
  ) {
    this.flights = new ItemFlights(scene, (item) => goal.counterOf?.(item));
  }

  showDrop(drop: Drop): void {
    const { sounds, vibration } = this.scene;
    if (!drop.wiped.willWipe) return;
    sounds.playOnScoreAudio1();
    if (drop.wiped.lineCount > 1) vibration.onWipe();
    this.flights.show(collectedItems(drop));
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.flights.render(canvas);
  }
}
