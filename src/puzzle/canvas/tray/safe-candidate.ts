import { action, observable } from "mobx";
import { argbToCss } from "../../../base/colour";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, contains, inflated, type Point, type Rect, rectAround } from "../../../canvas/geometry";
import type { HolderRules, HolderStatus } from "../../engine/holder-rules";
import type { Scene } from "../scene";
import type { Candidate } from "./candidate";

const coinWidth = 12;
const coinGap = 3;
const corners = [
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
] as const;

/** The holder slot at the tray's end, drawn under its piece: whether it accepts one, and at what price. */
export class SafeCandidate implements GameObj {
  /** Whether a held piece would go into the slot. */
  @observable accessor isFocused = false;
  private readonly background: CanvoSprite;
  private readonly priceBackground: CanvoSprite;
  private readonly coin: CanvoSprite;
  private readonly lock: CanvoSprite;
  private readonly priceBar: Rect;
  private readonly lockRect: Rect;
  private readonly priceText: CustomTextConfig;

  constructor(
    private readonly scene: Scene,
    readonly slot: Rect,
    private readonly rules: Pick<HolderRules, "price" | "status">,
  ) {
    const { stage, theme } = scene;
    this.background = new CanvoSprite(stage, theme.safeCandidateBg);
    this.priceBackground = new CanvoSprite(stage, theme.safeCandidateCoinBg);
    this.coin = new CanvoSprite(stage, "assets/images/game_over/coin.webp");
    this.lock = new CanvoSprite(stage, "assets/images/ranking/lock.png");

    const unit = slot.width / 170;
    const height = 40 * unit;
    this.priceBar = { ...slot, top: slot.top + slot.height - height, height };
    const { x, y } = centreOf(slot);
    this.lockRect = rectAround({ x, y: y - 10 * unit }, 34 * unit);
    this.priceText = new CustomTextConfig({ colour: theme.safeCoinFontColor, fontSize: 0.57 * height });
  }

  isLockedAt(point: Point): boolean {
    return contains(this.slot, point) && this.status === "lock";
  }

  /** The player may aim with the piece or, since it floats high above the finger, with the finger itself. */
  isAimedAt({ viewport }: Pick<Candidate, "viewport">, finger?: Point): boolean {
    if (!this.scene.engine.held?.used) return false;
    const reach = inflated(this.slot, this.scene.layout.cellWidth);
    return contains(reach, centreOf(viewport)) || (finger !== undefined && contains(this.slot, finger));
  }

  @action focus(isFocused: boolean): void {
    this.isFocused = isFocused;
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.background.render(canvas, this.slot);
    if (this.isFocused) this.renderFocus(canvas);
    const { status } = this;
    if (status !== "exist") this.renderCorners(canvas);
    if (status === "pay" || status === "lock") this.renderPrice(canvas);
    if (status === "lock") this.lock.render(canvas, this.lockRect);
  }

  /** The four corners of an empty slot. */
  private renderCorners(canvas: CanvasRenderingContext2D): void {
    const { x, y } = centreOf(this.slot);
    const reach = 0.2 * this.slot.width;
    const bend = 0.3 * reach;
    canvas.strokeStyle = argbToCss(this.scene.theme.gameBarRoundColor, 0.5);
    canvas.lineWidth = 0.15 * reach;
    canvas.lineCap = "round";
    canvas.beginPath();
    for (const [right, down] of corners) {
      canvas.moveTo(x + right * reach, y + down * (reach - 2 * bend));
      canvas.arcTo(x + right * reach, y + down * reach, x + right * (reach - bend), y + down * reach, bend);
      canvas.lineTo(x + right * (reach - 2 * bend), y + down * reach);
    }
    canvas.stroke();
  }

  /** Fills the slot up to its edge. */
  private renderFocus(canvas: CanvasRenderingContext2D): void {
    const { left, top, width, height } = inflated(this.slot, -2);
    canvas.fillStyle = argbToCss(this.scene.theme.blockFocusColor);
    canvas.beginPath();
    canvas.roundRect(left, top, width, height, (width * 30) / 172);
    canvas.fill();
  }

  /** The price and its coin, centred together. */
  private renderPrice(canvas: CanvasRenderingContext2D): void {
    const { priceBar } = this;
    const price = `${this.rules.price}`;
    const width = Math.ceil(this.priceText.measure(price).width);
    const left = priceBar.left + (priceBar.width - width - coinGap - coinWidth) / 2;
    const { y } = centreOf(priceBar);
    this.priceBackground.render(canvas, priceBar);
    this.priceText.render(canvas, price, { x: left, y: y + 0.5 }, { x: 0, y: 0.5 });
    this.coin.render(canvas, {
      left: left + width + coinGap,
      top: y - coinWidth / 2,
      width: coinWidth,
      height: coinWidth,
    });
  }

  private get status(): HolderStatus {
    return this.rules.status(this.scene.engine.held?.used === false);
  }
}
