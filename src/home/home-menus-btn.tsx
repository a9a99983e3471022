import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { HomeIconBtn } from "./home-icon-btn";
import type { HomeParts } from "./home-parts";
import { HomeSelfWidget } from "./home-self-widget";
import "./home-menus-btn.css";

/** The player, and buttons for everything that isn't a game. */
export const HomeMenusBtn = observer(({ avatar, buttons }: Pick<HomeParts, "avatar" | "buttons">) => (
  <header className="home-menus">
    <HomeSelfWidget avatar={avatar} />
    {buttons.map((Button, index) => (
      <Button key={index} />
    ))}
    <HomeIconBtn
      picture="setting"
      label={S.pub_setting}
      onTap={() => void Injector.provide(RouteUtils).push(routePaths.settings.path())}
    />
  </header>
));
