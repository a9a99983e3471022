import { lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { GameAnimation } from "../../../canvas/game-animation";
import { centreOf, type Rect } from "../../../canvas/geometry";
import { fillRounded } from "../../../canvas/rounded";
import { language } from "../../../texts/language";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";

const dividers = 7;
/** From top to bottom. */
const fillColours = [
  [0.05, "#ddffc8"],
  [0.11, "#14ff42"],
  [0.46, "#14db42"],
  [0.5, "#14ca26"],
  [0.93, "#148503"],
  [1, "#38e326"],
] as const;

export interface RoundUp {
  /** The round that is being celebrated. Until that is over, it stays on the bar. */
  readonly completedRound: number | undefined;
}

/** How far the score has come through its round, with the reward at the round's end. */
export class RoundProgressBar {
  /** The reward at its end. */
  readonly boxRect: Rect;
  private readonly track: Rect;
  private readonly label: CustomTextConfig;
  private readonly divider: CanvoSprite;
  private readonly rewardBox: CanvoSprite;
  private readonly filling: GameAnimation;
  private before: number;
  private share: number;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "stage" | "theme">,
    private readonly slot: Rect,
    private readonly roundUp: RoundUp,
  ) {
    const { stage, theme } = scene;
    // The label stays readable on small screens, and grows with large ones.
    const scale = Math.max(1, slot.height / 20);
    const height = 0.43 * slot.height;
    const left = slot.left + 73 * scale;
    const right = slot.left + slot.width - 13 * scale;
    this.track = { left, top: slot.top + (slot.height - height) / 2, width: right - left, height };
    // It stands on the bar's rim.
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
    this.divider = new CanvoSprite(stage, "assets/images/game/progress_divider.png");
    this.rewardBox = new CanvoSprite(stage, "assets/images/task/reward_box.webp");
    this.filling = new GameAnimation(stage, 0.2);
    this.share = scene.engine.roundProgress % 1;
    this.before = this.share;
  }

  /** What the progress fills. */
  renderGround(canvas: CanvasRenderingContext2D): void {
    const round = this.roundUp.completedRound ?? this.scene.engine.round;
    fillRounded(canvas, this.track, this.track.height / 2, this.scene.theme.progressBarBgColor);
    this.label.render(canvas, S.game_round_level(round).toLocaleUpperCase(language.tag), {
      x: (this.slot.left + this.track.left) / 2,
      y: centreOf(this.slot).y,
    });
  }

  renderProgress(canvas: CanvasRenderingContext2D): void {
    this.fillTo(this.roundUp.completedRound === undefined ? this.scene.engine.roundProgress % 1 : 1);
    this.renderFill(canvas);
    this.rewardBox.render(canvas, this.boxRect);
  }

  private get shown(): number {
    return this.filling.running ? lerp(this.before, this.share, this.filling.value) : this.share;
  }

  private fillTo(share: number): void {
    if (share === this.share) return;
    this.before = this.shown;
    this.share = share;
    this.filling.startAnimation();
  }

  /** Its dividers keep clear of its end. */
  private renderFill(canvas: CanvasRenderingContext2D): void {
    const { left, top, width: whole, height } = this.track;
    if (this.shown === 0) return;
    // The first points show too.
    const width = Math.max(this.shown * whole, height);
    const colours = canvas.createLinearGradient(0, top, 0, top + height);
    for (const [stop, colour] of fillColours) colours.addColorStop(stop, colour);
    canvas.fillStyle = colours;
    canvas.beginPath();
    canvas.roundRect(left, top, width, height, height / 2);
    canvas.fill();
    for (let offset = whole / dividers; offset < width - 3; offset += whole / dividers) {
      this.divider.render(canvas, {
        left: left + offset - 0.2 * height,
        top,
        width: 0.4 * height,
        height,
      });
    }
  }
}
