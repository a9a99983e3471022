/*
 * Shows the player's progress in the jigsaw levels on home and opens the game on a tap. While home
 * is in front, it also listens for a changed level configuration and has the levels initialised
 * again. Once all levels are done, the box announces more to come and can't be tapped.
 */
import { useEffect } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { BlockJigsawConfig } from "../config/records/app-configs";
import { HomeBox } from "../home/home-box";
import { useIsInFront } from "../navigation/navigator-view";
import { pausingObserver } from "../navigation/pausing-observer";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { appServices } from "../services/app-services";
import { S } from "../texts/s";
import { provideCasualLevels } from "./provide-casual-levels";

/** The button on home that opens the jigsaw. */
export const CasualBtn = pausingObserver(() => {
  const levels = provideCasualLevels();
  const { remoteConfig } = appServices();
  const isInFront = useIsInFront();
  // Changes during a level apply from the next one on.
  useEffect(() => {
    // What observeString returns is the effect's cleanup, so React ends the observation when home
    // is no longer in front or the button goes away.
    if (!isInFront) return;
    return remoteConfig.observeString(BlockJigsawConfig.key, () => void levels.ensureInitialized());
  }, [levels, remoteConfig, isInFront]);
  // The index starts at 0, so index 4 of 60 levels reads 5 / 60.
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
