import { addressOf } from "../base/address-of";
import { getUserAvatarPath } from "./avatars";
import "./user-avatar-widget.css";

interface UserAvatarWidgetProps {
  /** The avatar's key. */
  avatar: string;
  size: number;
}

/** A player's avatar. */
export const UserAvatarWidget = ({ avatar, size }: UserAvatarWidgetProps) => (
  <img
    src={addressOf(getUserAvatarPath(avatar))}
    alt=""
    width={size}
    height={size}
    className="user-avatar"
    draggable={false}
  />
);
