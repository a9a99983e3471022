import { centreOf, type Point } from "../canvas/geometry";
import { GlidingHand } from "../canvas/gliding-hand";
import { PressingHand } from "../canvas/pressing-hand";
import type { CanvasPart, Furniture } from "../puzzle/canvas/furniture";
import { Praise, type PraiseServices } from "../puzzle/canvas/praise/praise";
import { PropertyList } from "../puzzle/canvas/props/property-list";
import type { Scene } from "../puzzle/canvas/scene";
import { traySlots } from "../puzzle/canvas/tray/tray-slots";
import type { GuideStore } from "./guide-store";

/** The hand that leads through the lessons, and the turning prop where one is about it. */
export const lessonFurniture = (guide: GuideStore, services: PraiseServices): Furniture<LessonParts> => ({
  hasPropRow: true,
  furnish: ({ controls, hand, isAiming }) => {
    const { propRow } = controls.layout;
    const props = propRow && new PropertyList(controls, propRow, { onlyRotate: true });
    return {
      props: props && new LessonProps(guide, props),
      praise: new Praise(hand, services, isAiming),
      overlay: new LessonHand(guide, hand, props && centreOf(props.rotateRect), isAiming),
    };
  },
});

interface LessonParts {
  readonly props: LessonProps | undefined;
  readonly praise: Praise;
  readonly overlay: LessonHand;
}

class LessonProps implements CanvasPart {
  constructor(
    private readonly guide: GuideStore,
    private readonly props: PropertyList,
  ) {}

  tap(point: Point): void {
    if (this.guide.teachesTurning) this.props.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.guide.teachesTurning) this.props.render(canvas);
  }
}

/** Shows the next thing to do: to turn on turning, to turn the piece, to lay it into the gap. */
class LessonHand implements CanvasPart {
  readonly holdsPieces = false;
  private readonly gliding: GlidingHand;
  private readonly pressing: PressingHand;

  constructor(
    private readonly guide: GuideStore,
    private readonly scene: Scene,
    private readonly rotateButton: Point | undefined,
    private readonly isAiming: () => boolean,
  ) {
    this.gliding = new GlidingHand(scene.stage);
    this.pressing = new PressingHand(scene.stage);
  }

  tap(): void {}

  render(canvas: CanvasRenderingContext2D): void {
    const { layout } = this.scene;
    const { lesson, nextMove } = this.guide;
    const piece = this.guide.engine.tray.find(({ used }) => !used);
    const slot = piece && !this.isAiming() ? traySlots(layout, false).slots[piece.slot] : undefined;
    const place = slot && centreOf(slot);
    const target = layout.cellRects[lesson.target];
    this.gliding.show(nextMove === "place" ? place : undefined, target && centreOf(target));
    if (nextMove === "turnOn") this.pressing.show(this.rotateButton);
    else this.pressing.show(nextMove === "turn" ? place : undefined);
    this.gliding.render(canvas);
    this.pressing.render(canvas);
  }
}
