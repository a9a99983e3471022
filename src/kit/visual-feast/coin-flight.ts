import { type Random, randomInt } from "../../base/random";
import { GameAnimation } from "../../canvas/game-animation";
import { centreOf, cornersOf, inflated, type Point, type Rect, rectOf } from "../../canvas/geometry";
import type { Layer } from "../../canvas/layer-view";
import type { Stage } from "../../canvas/stage";
import { Coin } from "./coin";
import { LandingPlace } from "./landing-place";
import { VisualFeastAnimationSet } from "./visual-feast-animation-set";

interface Flight {
  readonly image: CanvasImageSource;
  /** The number of pictures. */
  readonly n: number;
  /** One starting point for all, or the corner of an area as large as the target, in which each starts at random. */
  readonly from: Point | { readonly corner: Point };
  readonly target: Rect;
}

/** In milliseconds: the interval between two coins, and the random variation of each start and each flight. */
const rhythm = 50;
const spread = 250;
const shortestFlight = 250;
/** In seconds: another flight may follow at once, and the counter should keep glowing in between. */
const afterglow = 0.03;
/** In pixels: how far the coins swing from the straight line, and the counter's glow extends. */
const swing = 30;

/** The flying pictures while a reward is counted. */
export class CoinFlight implements Layer {
  /** Resolves when the last one has landed. */
  readonly landed: Promise<void>;
  /** Only the part of the page that is needed: a canvas of the page's size would be several times as slow. */
  readonly area: Rect;
  private readonly coins: readonly Coin[];
  private readonly landingPlace: LandingPlace;

  constructor(
    readonly stage: Stage,
    { image, n, from, target }: Flight,
    random: Random,
  ) {
    this.landingPlace = new LandingPlace(image, target);
    const start = () =>
      "corner" in from
        ? { x: from.corner.x + random() * target.width, y: from.corner.y + random() * target.height }
        : from;
    this.coins = Array.from(
      { length: n },
      (_, index) =>
        new Coin(image, start(), centreOf(target), {
          delayed: index * rhythm + randomInt(random, spread),
          duration: shortestFlight + randomInt(random, spread),
        }),
    );
    const starts =
      "corner" in from ? cornersOf({ ...target, left: from.corner.x, top: from.corner.y }) : [from];
    this.area = inflated(rectOf([...starts, ...cornersOf(target)]), swing);
    stage.start(this.landingPlace.animation);
    this.landed = new Promise((resolve) => {
      const land = () => {
        const onFinish = () => this.landingPlace.animation.stop();
        new GameAnimation(stage, afterglow, { onFinish }).startAnimation();
        resolve();
      };
      const flights = this.coins.map(({ animation }) => animation);
      stage.start(new VisualFeastAnimationSet(flights, land));
    });
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const coin of this.coins) coin.render(canvas);
    this.landingPlace.render(canvas);
  }
}
