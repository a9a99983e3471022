import { picture } from "../skins/game-theme";

/** Jigsaw levels lie on it in every skin. */
export const casualGround = picture("assets/images/casual/theme_casual_bg.webp");
