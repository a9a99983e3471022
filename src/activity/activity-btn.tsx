import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { usePackPicture } from "../downloads/use-pack-picture";
import { HomeBox } from "../home/home-box";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { provideActivityController } from "./provide-activity-controller";
import "./activity-btn.css";

/** The activity's way in on home, while one runs. */
export const ActivityBtn = observer(() => {
  const controller = provideActivityController();
  const { top } = Injector.provide(RouteStore);
  // Whenever the player comes home, they may have finished their first game.
  useEffect(() => void controller.afterFinishLevel(), [controller, top]);
  // Home is there first, and makes room for what comes later.
  const [isLate] = useState(controller.activity === undefined);
  const { activity, resources, stuffPicture, remainTime } = controller;
  // Without its pack, the week's plant has no name.
  const title = controller.title ?? (resources.failed ? S.activity_scene_title : "");
  const picture = usePackPicture(stuffPicture && `activity_asset/${stuffPicture}`);
  if (!activity) return null;
  return (
    <div className="activity-btn" data-late={isLate || undefined}>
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
