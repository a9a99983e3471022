import type { PartsFactory } from "../puzzle/canvas/game-parts";
import { Praise, type PraiseServices } from "../puzzle/canvas/praise/praise";
import { PropertyList } from "../puzzle/canvas/props/property-list";
import type { GuideStore } from "./guide-store";
import { LessonHand } from "./lesson-hand";
import { LessonProps } from "./lesson-props";

/** The parts around a lesson's board: the hand that shows what to do, and the `rotate` prop in the lesson about it. */
export const lessonParts = (guide: GuideStore, services: PraiseServices): PartsFactory<LessonParts> => ({
  hasPropRow: true,
  create: ({ props: scene, above, isAiming }) => {
    const { propRow } = scene.layout;
    const props = propRow && new PropertyList(scene, propRow, { onlyRotate: true });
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
