import { useEffect, useRef } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { usePackPicture } from "../downloads/use-pack-picture";
import { HomeBox } from "../home/home-box";
import { useHasAppeared } from "../navigation/navigator-view";
import { pausingObserver } from "../navigation/pausing-observer";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { provideActivityController } from "./provide-activity-controller";
import "./activity-btn.css";

/** Home's button for the activity, once the player has one. Its place is reserved from the first frame on. */
export const ActivityBtn = pausingObserver(() => {
  const controller = provideActivityController();
  const { top } = Injector.provide(RouteStore);
  // The player may have finished their first game before coming home.
  useEffect(() => void controller.afterFinishLevel(), [controller, top]);
  const isSeen = useHasAppeared();
  const isLate = useRef(false);
  const { isExpected, stuffPicture, remainTime } = controller;
  // The plant's name is unknown until its pack is loaded.
  const title = controller.title ?? S.activity_scene_title;
  const picture = usePackPicture(stuffPicture && `activity_asset/${stuffPicture}`);
  if (!isExpected) {
    // If home has already been shown without the button, it animates to make room.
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
