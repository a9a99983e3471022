/*
 * Draws the coin, menu and back buttons of the game bar and reports clicks on them. Each
 * constructor passes its area and click callback to GameButton, and prepares its pictures from
 * that area and the theme. The click handler is looked up at the moment of the click, so it may be
 * set after the buttons are made, and a click without one does nothing.
 */
import { computed } from "mobx";
import { CachedDrawing } from "../../../canvas/cached-drawing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { GameButton } from "../../../canvas/game-button";
import { GameThemeItem } from "../../../canvas/game-theme-item";
import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import { fillRounded } from "../../../canvas/rounded";
import { SvgObj } from "../../../canvas/svg-obj";
import { CurrencyUtils } from "../../../economy/currency-utils";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";
import menuIcon from "./menu-icon.svg?raw";

export type BarScene = Pick<Scene, "engine" | "events" | "screen" | "stage" | "tasks" | "theme">;

const margin = 6;

/** The plate under each of the bar's buttons. */
export function renderPlate(canvas: CanvasRenderingContext2D, area: Rect, { theme }: BarScene): void {
  // The shadow has the full height and the plate on top is 2 shorter, so a strip of 2 stays
  // visible along the lower edge. In the other order the shadow would cover the plate.
  fillRounded(canvas, area, 5, theme.gameBarBtnShadowColor);
  fillRounded(canvas, { ...area, height: area.height - 2 }, 5, theme.gameBarBtnBgColor);
}

/** Shows the player's coins, and opens the shop. */
export class CoinBtn extends GameButton {
  readonly coinRect: Rect;
  private readonly plusRect: Rect;
  private readonly textRect: Rect;
  private readonly coin: CanvoSprite;
  private readonly plus: CanvoSprite;
  private readonly text: CustomTextConfig;
  private readonly face: CachedDrawing;
  /** Leaves out coins that are still flying here. */
  private readonly balance = computed(() => {
    const { engine, screen } = this.scene;
    // With 120 coins in the purse and 20 on the way, this gives 100, and it rises as they land.
    // Without a play on the screen nothing is subtracted.
    return engine.purse.coins.balance - (screen.play?.coinsOnTheWay ?? 0);
  });

  constructor(
    private readonly scene: BarScene,
    area: Rect,
  ) {
    super(scene.stage, area, () => scene.events.onClickGameBtn?.("coin"));
    const { left, top, width, height } = area;
    const side = 0.58 * height;
    // The coin is a square, centred vertically. In a button 32.5 high its side is 18.85, with
    // about 6.8 above and below.
    this.coinRect = { left: left + margin, top: top + (height - side) / 2, width: side, height: side };
    // The plus is at the coin's lower right.
    const corner = 0.65 * side;
    // The plus starts at 0.65 of the coin's side and is 0.45 wide, so it reaches a tenth of the
    // side beyond the coin's right and lower edges.
    const plusWidth = 0.45 * side;
    this.plusRect = {
      left: this.coinRect.left + corner,
      top: this.coinRect.top + corner,
      width: plusWidth,
      height: plusWidth,
    };
    const textLeft = this.plusRect.left + plusWidth + 2;
    // The text gets what is left between the plus and the right margin: about 42 of a button 77
    // wide and 32.5 high. It keeps the button's full height, so its centre is the button's middle.
    this.textRect = { left: textLeft, top, width: left + width - margin - textLeft, height };

    this.coin = new CanvoSprite(scene.stage, "assets/images/game_over/coin.webp");
    this.plus = new CanvoSprite(scene.stage, "assets/images/purchase/ic_purchase_coin_add.png");
    this.text = new CustomTextConfig({
      colour: scene.theme.gameBarCoinColor,
      fontSize: 0.45 * height,
      maxWidth: this.textRect.width,
    });
    this.face = new CachedDrawing(area, (canvas) => this.drawFace(canvas));
  }

  get name(): string {
    // This uses the plain number, while the face shows what toW makes of it. Both read the same
    // balance, so they agree about coins on the way.
    return `${S.coins}: ${this.balance.get()}`;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    this.face.render(canvas);
  }

  private drawFace(canvas: CanvasRenderingContext2D): void {
    renderPlate(canvas, this.area, this.scene);
    this.coin.render(canvas, this.coinRect);
    // The plus overlaps the coin and has to be drawn after it.
    this.plus.render(canvas, this.plusRect);
    this.text.render(canvas, CurrencyUtils.toW(this.balance.get()), centreOf(this.textRect));
  }
}

/**
 * Draws a single-colour icon on the same plate as the coins.
 */
export class MenuBtn extends GameButton {
  private readonly icon = new SvgObj(menuIcon);

  constructor(
    private readonly scene: BarScene,
    area: Rect,
  ) {
    super(scene.stage, area, () => scene.events.onClickGameBtn?.("menu"));
  }

  get name(): string {
    return S.game_menu;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    renderPlate(canvas, this.area, this.scene);
    // The icon's size follows the height, as the button is slightly wider than high: about 25.5 in
    // a button of 36.5 by 34.5.
    const place = rectAround(centreOf(this.area), 0.74 * this.area.height);
    this.icon.render(canvas, place, this.scene.theme.gameBarScoreColor);
  }
}

/**
 * Unlike the other two it has no plate: the theme's own picture fills the whole area. That picture
 * is chosen once, in the constructor.
 */
export class BackBtn extends GameButton {
  private readonly picture: GameThemeItem;

  constructor({ events, stage, theme }: BarScene, area: Rect) {
    super(stage, area, () => events.onClickGameBtn?.("back"));
    this.picture = new GameThemeItem(stage, theme.backBtn);
  }

  get name(): string {
    return S.load_failed_back;
  }

  protected draw(canvas: CanvasRenderingContext2D): void {
    this.picture.render(canvas, this.area);
  }
}
