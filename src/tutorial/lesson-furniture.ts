import type { Furniture } from "../puzzle/canvas/furniture";
import { Praise, type PraiseServices } from "../puzzle/canvas/praise/praise";
import { PropertyList } from "../puzzle/canvas/props/property-list";
import type { GuideStore } from "./guide-store";
import { LessonHand } from "./lesson-hand";
import { LessonProps } from "./lesson-props";

/** The parts around a lesson's board: the hand that shows what to do, and the `rotate` prop in the lesson about it. */
export const lessonFurniture = (guide: GuideStore, services: PraiseServices): Furniture<LessonParts> => ({
  hasPropRow: true,
  furnish: ({ props: room, above, isAiming }) => {
    const { propRow } = room.layout;
    const props = propRow && new PropertyList(room, propRow, { onlyRotate: true });
    return {
      props: props && new LessonProps(props, () => guide.teachesTurning),
      praise: new Praise(above, services, isAiming),
      overlay: new LessonHand(guide, above, props?.rotateRect, isAiming),
    };
  },
});

interface LessonParts {
  readonly props: LessonProps | undefined;
  readonly praise: Praise;
  readonly overlay: LessonHand;
}
