import type { ActivityController } from "../activity/activity-controller";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "./garden-debug-widget.css";

/** Lets the plant grow without playing, or start over. */
export const GardenDebugWidget = ({ controller }: { controller: ActivityController }) => (
  <div className="garden-debug">
    <TapEffectBtn onTap={() => controller.goTo(controller.levelIndex + 1)}>TEST NEXT LEVEL</TapEffectBtn>
    <TapEffectBtn onTap={() => controller.goTo(0)}>TEST RESET LEVEL</TapEffectBtn>
  </div>
);
