/*
 * Draws a share from 0 to 1 as a bar on a rounded track, and glides from the old share to the new
 * one. The caller passes the current share with every draw, and a change in it starts the
 * animation. The track is drawn separately, so it can be kept in a background that doesn't move.
 */
import { lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import type { Rect } from "../../../canvas/geometry";
import { fillRounded, fillShiny } from "../../../canvas/rounded";
import type { Scene } from "../scene";

const fillColours = [
  [0.05, "#ddffc8"],
  [0.11, "#14ff42"],
  [0.46, "#14db42"],
  [0.5, "#14ca26"],
  [0.93, "#148503"],
  [1, "#38e326"],
] as const;

/** A green bar with dividers that animates to each new value. */
export class ProgressFill {
  private readonly divider: CanvoSprite;
  private readonly filling: GameAnimation;
  private before = 0;
  /** `undefined` until first shown, so that a continued game shows its progress at once. */
  private share: number | undefined;

  constructor(
    private readonly scene: Pick<Scene, "stage" | "theme">,
    private readonly track: Rect,
    private readonly dividers: number,
  ) {
    this.divider = new CanvoSprite(scene.stage, "assets/images/game/progress_divider.png");
    this.filling = new GameAnimation(scene.stage, 0.2);
  }

  /** The empty track. */
  renderBackground(canvas: CanvasRenderingContext2D): void {
    fillRounded(canvas, this.track, this.track.height / 2, this.scene.theme.progressBarBgColor);
  }

  render(canvas: CanvasRenderingContext2D, share: number): void {
    // The new share has to be taken in before the shown one is read.
    this.fillTo(share);
    // The fill has a minimum width, so zero has to be left out here.
    if (this.shown > 0) this.renderFill(canvas);
  }

  private get shown(): number {
    const { share = 0, filling, before } = this;
    return filling.running ? lerp(before, share, filling.value) : share;
  }

  private fillTo(share: number): void {
    if (share === this.share) return;
    // This must come before the share changes. If a move from 0.2 to 0.6 is interrupted at 0.4,
    // the next one starts from 0.4 without a jump.
    this.before = this.shown;
    if (this.share !== undefined) this.filling.startAnimation();
    this.share = share;
  }

  /** The dividers keep a distance from the fill's end. */
  private renderFill(canvas: CanvasRenderingContext2D): void {
    const { left, top, width: whole, height } = this.track;
    // Even the first points are visible.
    const width = Math.max(this.shown * whole, height);
    fillShiny(canvas, { left, top, width, height }, fillColours);
    // On a track of 210 with 7 parts the dividers are 30 apart. A fill of 100 shows those at 30,
    // 60 and 90; a fill of 92 leaves out the last, as 90 is not below 89.
    for (let offset = whole / this.dividers; offset < width - 3; offset += whole / this.dividers) {
      const place = { left: left + offset - 0.2 * height, top, width: 0.4 * height, height };
      this.divider.render(canvas, place);
    }
  }
}
