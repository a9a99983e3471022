import { useEffect } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { HomeBox } from "../home/home-box";
import { restingObserver } from "../navigation/resting-observer";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { provideCasualLevels } from "./provide-casual-levels";

/** The jigsaw's way in on home. */
export const CasualBtn = restingObserver(() => {
  const levels = provideCasualLevels();
  useEffect(() => void levels.ensureInitialized(), [levels]);
  const { isDone, curCasualIndex, levelCount } = levels;
  return (
    <HomeBox
      colour="purple"
      picture={addressOf("assets/images/home/home_jigsaw_box.webp")}
      title={isDone ? S.coming_soon_v1 : S.casual_name}
      detail={isDone ? undefined : `${curCasualIndex + 1} / ${levelCount}`}
      onTap={isDone ? undefined : () => void Injector.provide(RouteUtils).push(routePaths.casualGame.path())}
    />
  );
});
