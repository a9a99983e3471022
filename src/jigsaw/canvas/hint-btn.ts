/*
 * Adds the state of the player's hints to the round button. Each draw reads the stock again and
 * picks one of three looks: a count at the top right, a video badge at the bottom, or a faded
 * button without a badge. The badges are drawn after the button, so they lie over its edge.
 */
import { CustomTextConfig } from "../../canvas/custom-text-config";
import { centreOf, type Point, type Rect, rectAround } from "../../canvas/geometry";
import { fillRounded, outlineRounded } from "../../canvas/rounded";
import type { Stage } from "../../canvas/stage";
import { S } from "../../texts/s";
import { CasualPropertyBtn } from "./casual-property-btn";

/**
 * The button keeps this object and not its values, so a changed count shows at the next draw.
 */
export interface HintStock {
  /** The player's hints. */
  readonly props: { readonly hint: number };
  /** Whether a player without hints can get one for watching a video. */
  readonly offersVideo: boolean;
}

/** Shows how many hints the player has, or that a video earns one. */
export class HintBtn extends CasualPropertyBtn {
  private readonly text: CustomTextConfig;
  private readonly videoIcon: CustomTextConfig;

  constructor(
    stage: Stage,
    area: Rect,
    private readonly stock: HintStock,
    onTap: () => unknown,
  ) {
    super(stage, area, "\ue828", onTap);
    // A third of the video badge's width: a button 48.6 wide gives 38.88 / 3 = 12.96. Under 42.5
    // the badge stays at 34 and the text at about 11.3.
    this.text = new CustomTextConfig({
      colour: 0xffffffff,
      fontSize: Math.max(Math.max(0.8 * area.width, 34) / 3, 10),
    });
    // The same style in the icon font, so that the icon matches the size of the text beside it.
    this.videoIcon = this.text.with({ fontFamily: "FontIcons" });
  }

  get name(): string {
    return `${S.hint}: ${this.stock.props.hint}`;
  }

  protected override draw(canvas: CanvasRenderingContext2D): void {
    const { props, offersVideo } = this.stock;
    // Saving and restoring keeps the fading from reaching whatever is drawn on the canvas next.
    canvas.save();
    if (props.hint < 1 && !offersVideo) canvas.globalAlpha = 0.4;
    super.draw(canvas);
    canvas.restore();
    // A hint in stock comes before the video: the offer shows only at a count of 0.
    if (props.hint > 0) this.renderCount(canvas, `${props.hint}`);
    else if (offersVideo) this.renderVideo(canvas);
  }

  private renderCount(canvas: CanvasRenderingContext2D, text: string): void {
    const { left, top, width } = this.area;
    const size = this.text.measure(text);
    // The middle lies on the button's right edge, so half of the badge sticks out. It widens with
    // the number, as its width is the text's plus 12.
    const middle: Point = { x: left + width, y: top + size.height / 3 };
    const badge = rectAround(middle, size.width + 12, size.height);
    fillRounded(canvas, badge, size.height / 2, 0xff8000ed);
    outlineRounded(canvas, badge, size.height / 2, 0xff6122a5, 0.5);
    this.text.render(canvas, text, middle);
  }

  private renderVideo(canvas: CanvasRenderingContext2D): void {
    const { x, y } = centreOf(this.area);
    const middle = { x, y: y + this.area.height / 2 };
    const badge = rectAround(middle, Math.max(0.8 * this.area.width, 34), 18);
    fillRounded(canvas, badge, 3, 0xff2a9b09);
    outlineRounded(canvas, badge, 3, 0xff83ef58, 1);
    const plusOne = this.text.measure("+1 ").width;
    // Two fonts need two calls, so the pair is centred by hand. With widths of 16 and 12 the text
    // starts 14 left of the middle and the icon 2 right of it. The space after +1 is measured too
    // and keeps them apart.
    const start = middle.x - (plusOne + this.videoIcon.measure("\ue81b").width) / 2;
    this.text.render(canvas, "+1 ", { ...middle, x: start }, { x: 0, y: 0.5 });
    this.videoIcon.render(canvas, "\ue81b", { ...middle, x: start + plusOne }, { x: 0, y: 0.5 });
  }
}
