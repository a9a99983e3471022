import { useEffect, useRef } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { usePackPicture } from "../downloads/use-pack-picture";
import { HomeBox } from "../home/home-box";
import { useHasArrived } from "../navigation/navigator-view";
import { restingObserver } from "../navigation/resting-observer";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { provideActivityController } from "./provide-activity-controller";
import "./activity-btn.css";

/** The activity's way in on home, once there is one for the player. It has its place from the first picture on. */
export const ActivityBtn = restingObserver(() => {
  const controller = provideActivityController();
  const { top } = Injector.provide(RouteStore);
  // Whenever the player comes home, they may have finished their first game.
  useEffect(() => void controller.afterFinishLevel(), [controller, top]);
  const isSeen = useHasArrived();
  const isLate = useRef(false);
  const { isExpected, stuffPicture, remainTime } = controller;
  // Without its pack, the week's plant has no name.
  const title = controller.title ?? S.activity_scene_title;
  const picture = usePackPicture(stuffPicture && `activity_asset/${stuffPicture}`);
  if (!isExpected) {
    // Whoever has seen home without it sees home make room for it.
    isLate.current = isSeen;
    return isExpected === undefined && <span aria-busy="true" />;
  }
  return (
    <div className="activity-btn" data-late={isLate.current || undefined}>
      <HomeBox
        colour="blue"
        picture={picture ?? addressOf("assets/images/activity/activity_res_empty.webp")}
        title={title}
        detail={remainTime}
        onTap={() => void Injector.provide(RouteUtils).push(routePaths.activityProgress.path())}
      />
    </div>
  );
});
