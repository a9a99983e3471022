import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { DialogUtils } from "../kit/dialog-utils";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";
import "./casual-completed-dialog.css";

/** Every level of the catalogue is played. */
export function showCasualCompletedDialog(): Promise<void> {
  Injector.provide(AnalyticsUtil).logEvent("casual_activity_finish");
  return DialogUtils.showFullScreenDialog<void>(
    (close) => (
      <div className="casual-completed">
        <div className="casual-completed-card">
          <img src={addressOf("assets/images/task/reward_box.webp")} alt="" />
          <p>{S.casual_completed}</p>
          <TapEffectBtn onTap={() => close()} className="casual-completed-button">
            {S.extra_change_continue}
          </TapEffectBtn>
        </div>
      </div>
    ),
    "casual_completed",
    { barrierColor: "#000000bf", transition: { name: "fade", milliseconds: 600 } },
  );
}
