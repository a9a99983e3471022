import { action, observable } from "mobx";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { centreOf, type Rect } from "../../../canvas/geometry";
import { inCapitals } from "../../../texts/in-capitals";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";
import { ProgressFill } from "./progress-fill";

const dividers = 7;

export interface RoundCelebration {
  /** The round that is being celebrated. The bar shows it until the celebration is over. */
  readonly completedRound: number | undefined;
}

/** The score's progress through its round, with the reward at the end. */
export class RoundProgressBar {
  /** The reward at its end. */
  readonly boxRect: Rect;
  @observable private accessor hasRewardBox = true;
  /** Where its track starts. */
  private readonly left: number;
  private readonly label: CustomTextConfig;
  private readonly rewardBox: CanvoSprite;
  private readonly fill: ProgressFill;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "stage" | "theme">,
    private readonly slot: Rect,
    private readonly celebration: RoundCelebration,
  ) {
    const { stage, theme } = scene;
    // The label stays readable on small screens, and grows on large ones.
    const scale = Math.max(1, slot.height / 20);
    const height = 0.43 * slot.height;
    const left = slot.left + 73 * scale;
    const right = slot.left + slot.width - 13 * scale;
    const track = { left, top: slot.top + (slot.height - height) / 2, width: right - left, height };
    this.left = left;
    this.fill = new ProgressFill(scene, track, dividers);
    // The chest stands on the bar's edge.
    const side = 1.4 * slot.height;
    this.boxRect = {
      left: right - side / 2,
      top: slot.top + slot.height - 0.95 * side,
      width: side,
      height: side,
    };
    this.label = new CustomTextConfig({
      colour: theme.gameBarRoundColor,
      fontSize: Math.min(11.5 * scale, slot.height),
      maxWidth: 57 * scale,
    });
    this.rewardBox = new CanvoSprite(stage, "assets/images/task/reward_box.webp");
  }

  @action showRewardBox(show: boolean): void {
    this.hasRewardBox = show;
  }

  /** The empty track, with the round's label. */
  renderBackground(canvas: CanvasRenderingContext2D): void {
    const round = this.celebration.completedRound ?? this.scene.engine.round;
    this.fill.renderBackground(canvas);
    this.label.render(canvas, inCapitals(S.game_round_level(round)), {
      x: (this.slot.left + this.left) / 2,
      y: centreOf(this.slot).y,
    });
  }

  renderProgress(canvas: CanvasRenderingContext2D): void {
    const isFull = this.celebration.completedRound !== undefined;
    this.fill.render(canvas, isFull ? 1 : this.scene.engine.roundProgress % 1);
    if (this.hasRewardBox) this.rewardBox.render(canvas, this.boxRect);
  }
}
