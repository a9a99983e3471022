import { pictureBackground } from "../skins/game-theme";

/** The background of jigsaw levels in every skin. */
export const casualBackground = pictureBackground("assets/images/casual/theme_casual_bg.webp", 0xff331568);
