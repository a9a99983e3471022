/*
 * Draws a round button in two layers, a filled and outlined disc and a letter centred on it.
 * Subclasses pass the letter and the tap handler, and can draw more around the result by
 * overriding draw.
 */
import { CustomTextConfig } from "../../canvas/custom-text-config";
import { GameButton } from "../../canvas/game-button";
import { centreOf, type Rect } from "../../canvas/geometry";
import { fillRounded, outlineRounded } from "../../canvas/rounded";
import type { Stage } from "../../canvas/stage";

/** A round button with a letter of the icon font. */
export abstract class CasualPropertyBtn extends GameButton {
  private readonly icon: CustomTextConfig;

  constructor(
    stage: Stage,
    area: Rect,
    private readonly letter: string,
    onTap: () => unknown,
  ) {
    super(stage, area, onTap);
    this.icon = new CustomTextConfig({
      fontFamily: "FontIcons",
      colour: 0xffe4c0ff,
      fontSize: 0.6 * area.height,
    });
  }

  /**
   * The radius is half the width, so the area must be square to give a circle. While pressed, the
   * fill takes the outline's colour and the ring merges with it.
   */
  protected draw(canvas: CanvasRenderingContext2D): void {
    const { area } = this;
    fillRounded(canvas, area, area.width / 2, this.pressed ? 0xff58388c : 0xff2f0f34);
    outlineRounded(canvas, area, area.width / 2, 0xff58388c, 3);
    this.icon.render(canvas, this.letter, centreOf(area));
  }
}
