import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { S } from "../../texts/s";

/** An activity's button for the trophies page. */
export const AchievementBtn = () => (
  <TapEffectBtn
    aria-label={S.achievement_title}
    onTap={() => void Injector.provide(RouteUtils).push(routePaths.achievement.path())}
  >
    <img src={addressOf("assets/images/main/ic_main_tab_achievement.webp")} alt="" width="35" height="35" />
  </TapEffectBtn>
);
