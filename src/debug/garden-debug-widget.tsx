import type { ActivityController } from "../activity/activity-controller";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "./garden-debug-widget.css";

/** Lets the plant grow without playing, or begin anew. */
export const GardenDebugWidget = ({ controller }: { controller: ActivityController }) => (
  <div className="garden-debug">
    <TapEffectBtn
      onTap={() => {
        controller.win();
        controller.nextLevel();
      }}
    >
      TEST NEXT LEVEL
    </TapEffectBtn>
    <TapEffectBtn onTap={() => controller.resetLevel()}>TEST RESET LEVEL</TapEffectBtn>
  </div>
);
