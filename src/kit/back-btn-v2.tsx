import { Injector } from "../base/injector";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { TapEffectBtn } from "./tap-effect-btn";
import "./back-btn-v2.css";

export const leavePage = () => Injector.provide(RouteUtils).pop();

/** The back button. Leaves the page unless `onTap` is given. */
export function BackBtnV2({ onTap = leavePage }: { onTap?: () => void }) {
  return (
    <TapEffectBtn onTap={onTap} className="back-btn" aria-label={S.load_failed_back}>
      <span className="back-btn-picture" />
    </TapEffectBtn>
  );
}
