import type { Colour } from "../../../base/colour";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { GameButton } from "../../../canvas/game-button";
import { type Rect, rectAround } from "../../../canvas/geometry";
import { type GameProp, gameProps } from "../../../economy/reward-kinds";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";

/** What a prop's button shows and does. The values are observable. */
export interface Property {
  readonly prop: GameProp;
  /** What one costs if the player has none. */
  readonly price: number;
  readonly canPay: boolean;
  readonly isActive: boolean;
  use(): void;
}

/** A button's background, and the text styles for it. */
interface Look {
  readonly background: CanvoSprite;
  readonly icon: CustomTextConfig;
  readonly number: CustomTextConfig;
}

/** Shows how many props the player has, or what the next one costs. */
export class PropertyBtn extends GameButton {
  private readonly plain: Look;
  private readonly focused: Look;
  private readonly disabled: Look;
  /** If the skin has no disabled background, the plain one is drawn half transparent. */
  private readonly disabledOpacity: number;
  private readonly coin: CanvoSprite;

  constructor(
    private readonly scene: Scene,
    area: Rect,
    private readonly property: Property,
  ) {
    super(scene.stage, area, () => this.tap());
    const [plain, focused, disabled] = scene.theme.propertyBgList;
    const [colour, focusedColour, disabledColour = colour] = scene.theme.propertyTextColors;
    this.plain = this.lookOf(plain, colour);
    this.focused = this.lookOf(focused, focusedColour);
    this.disabled = this.lookOf(disabled ?? plain, disabledColour);
    this.disabledOpacity = disabled ? 1 : 0.5;
    this.coin = new CanvoSprite(scene.stage, "assets/images/game_over/coin.webp");
  }

  get name(): string {
    const { prop, price } = this.property;
    const count = this.scene.engine.purse.props[prop];
    return `${gameProps[prop].offer()}: ${count || `${price} ${S.coins}`}`;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    const { canPay, isActive } = this.property;
    const isFocused = isActive || (canPay && this.pressed);
    const look = isFocused ? this.focused : canPay ? this.plain : this.disabled;
    look.background.render(canvas, this.area, canPay ? 1 : this.disabledOpacity);
    canvas.save();
    // The price stays readable for players who can't pay it.
    if (!canPay) canvas.globalAlpha *= 0.85;
    this.renderLabel(canvas, look);
    canvas.restore();
  }

  /** The icon, followed by the count or by a coin and the price, centred together. */
  private renderLabel(canvas: CanvasRenderingContext2D, { icon, number }: Look): void {
    const { prop, price } = this.property;
    const count = this.scene.engine.purse.props[prop];
    const { left, top, width, height } = this.area;
    const text = `${count || price}`;
    const iconRoom = icon.look.fontSize + 0.125 * height;
    const coinWidth = count > 0 ? 0 : 0.35 * height;
    const coinRoom = 1.2 * coinWidth;
    const labelWidth = iconRoom + coinRoom + number.measure(text).width;
    const x = left + (width - labelWidth) / 2;
    // The background has a thicker edge at the bottom.
    const y = top + 0.46 * height;
    icon.render(canvas, gameProps[prop].icon, { x, y }, { x: 0, y: 0.5 });
    this.coin.render(canvas, rectAround({ x: x + iconRoom + coinWidth / 2, y }, coinWidth));
    number.render(canvas, text, { x: x + iconRoom + coinRoom, y }, { x: 0, y: 0.5 });
  }

  private lookOf(background: string, colour: Colour): Look {
    const { stage, layout } = this.scene;
    const number = new CustomTextConfig({ colour, fontSize: 0.48 * layout.cellWidth });
    return {
      background: new CanvoSprite(stage, background),
      icon: number.with({ fontFamily: "FontIcons", fontSize: 0.55 * this.area.height }),
      number,
    };
  }

  /** Offers players who can't pay a way to get more. */
  private tap(): unknown {
    const { engine, events } = this.scene;
    const { canPay, prop } = this.property;
    if (engine.isOver) return;
    return canPay ? this.property.use() : events.onClickGameBtn?.(`${prop}Property`);
  }
}
