import { centreOf, type Point } from "../canvas/geometry";
import type { CanvasPart, Furniture } from "../puzzle/canvas/furniture";
import { Praise, type PraiseServices } from "../puzzle/canvas/praise/praise";
import { PropertyList } from "../puzzle/canvas/props/property-list";
import type { GuideStore } from "./guide-store";
import { LessonHand } from "./lesson-hand";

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
