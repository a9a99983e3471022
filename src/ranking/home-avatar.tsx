/*
 * Draws the player's avatar and level badge from the ranking store as one button that opens the
 * profile editor.
 */
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { openIfStillHere } from "../navigation/open-if-still-here";
import { pausingObserver } from "../navigation/pausing-observer";
import { RankingStore } from "../player/ranking-store";
import { S } from "../texts/s";
import { UserAvatarWidget } from "./user-avatar-widget";
import "./home-avatar.css";

/**
 * The dialog's module is imported on the first tap, which keeps the editor out of the code needed
 * for this button.
 */
const editProfile = () =>
  openIfStillHere(import("./edit-person-info-dialog"), (dialog) => dialog.showEditPersonInfoDialog());

/** The player's avatar with the badge of their level. Opens their profile. */
export const HomeAvatar = pausingObserver(() => {
  // There may be no user yet; the avatar then gets an empty key, while the badge is drawn from the
  // level info regardless.
  const { user, levelInfo } = Injector.provide(RankingStore);
  return (
    <TapEffectBtn onTap={editProfile} aria-label={S.personal_title}>
      <span className="home-own-avatar">
        <UserAvatarWidget avatar={user?.userIcon ?? ""} size={40} />
        <img src={addressOf(levelInfo.levelImage)} alt="" />
      </span>
    </TapEffectBtn>
  );
});
