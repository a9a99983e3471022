import { activityPictures } from "./pictures/activity.mjs";
import { appIcons } from "./pictures/app-icons.mjs";
import { celebrationPictures } from "./pictures/celebrations.mjs";
import { challengePictures } from "./pictures/challenge.mjs";
import { dailyPictures } from "./pictures/daily.mjs";
import { firstGamePictures } from "./pictures/first-game.mjs";
import { helperPictures } from "./pictures/helpers.mjs";
import { homePictures } from "./pictures/home.mjs";
import { jigsawPictures } from "./pictures/jigsaw.mjs";
import { rankingPictures } from "./pictures/ranking.mjs";
import { roundRewardPictures } from "./pictures/round-reward.mjs";
import { shopPictures } from "./pictures/shop.mjs";
import { shopFront } from "./pictures/shop-front.mjs";
import { skinPictures } from "./pictures/skin-pictures.mjs";

/**
 * Every picture of the game: its `file` below public/, its `size`, and `draw`, which returns SVG markup. `density` (3 by
 * default) and `quality` trade sharpness for bytes; `soft` is for glows without an edge.
 */
export const pictures = [
  ...skinPictures,
  ...firstGamePictures,
  ...helperPictures,
  ...celebrationPictures,
  ...challengePictures,
  ...roundRewardPictures,
  ...dailyPictures,
  ...homePictures,
  ...shopPictures,
  ...shopFront,
  ...rankingPictures,
  ...appIcons,
  ...activityPictures,
  ...jigsawPictures,
];
