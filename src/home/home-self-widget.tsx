/*
 * Shows the player from the ranking store beside an optional avatar component. Until there is a
 * user, or if the name is empty, the name reads "--".
 */
import { Injector } from "../base/injector";
import { pausingObserver } from "../navigation/pausing-observer";
import { RankingStore } from "../player/ranking-store";
import { HomeLevelWidget } from "./home-level-widget";
import type { HomeParts } from "./home-parts";
import "./home-self-widget.css";

/** The player's name, avatar and level. */
export const HomeSelfWidget = pausingObserver(({ avatar: Avatar }: Pick<HomeParts, "avatar">) => {
  // The level is shown even without a user, but the avatar is only rendered with one. Its frame
  // stays, so the lines beside it keep their place.
  const { user, levelInfo } = Injector.provide(RankingStore);
  return (
    <div className="home-self">
      {Avatar && <span className="home-avatar">{user && <Avatar />}</span>}
      <div className="home-self-lines">
        <div className="home-name">{user?.userName || "--"}</div>
        <HomeLevelWidget levelInfo={levelInfo} />
      </div>
    </div>
  );
});
