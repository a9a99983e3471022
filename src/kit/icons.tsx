import rotateShape from "@phosphor-icons/core/bold/arrow-clockwise-bold.svg?inline";
import restartShape from "@phosphor-icons/core/bold/arrow-counter-clockwise-bold.svg?inline";
import backShape from "@phosphor-icons/core/bold/arrow-left-bold.svg?inline";
import refreshShape from "@phosphor-icons/core/bold/arrows-clockwise-bold.svg?inline";
import chevronShape from "@phosphor-icons/core/bold/caret-right-bold.svg?inline";
import searchShape from "@phosphor-icons/core/bold/magnifying-glass-bold.svg?inline";
import closeShape from "@phosphor-icons/core/bold/x-bold.svg?inline";
import vibrationOffShape from "@phosphor-icons/core/fill/device-mobile-slash-fill.svg?inline";
import homeShape from "@phosphor-icons/core/fill/house-fill.svg?inline";
import themeShape from "@phosphor-icons/core/fill/palette-fill.svg?inline";
import soundOnShape from "@phosphor-icons/core/fill/speaker-high-fill.svg?inline";
import soundOffShape from "@phosphor-icons/core/fill/speaker-x-fill.svg?inline";
import rankingShape from "@phosphor-icons/core/fill/trophy-fill.svg?inline";
import vibrationOnShape from "@phosphor-icons/core/fill/vibrate-fill.svg?inline";
import videoShape from "@phosphor-icons/core/fill/video-fill.svg?inline";
import type { CSSProperties } from "react";
import "./icons.css";

/** As big as the letters around it, and in their colour. */
/* @__NO_SIDE_EFFECTS__ */
const icon =
  (shape: string, className = "icon") =>
  () => <span className={className} style={{ "--shape": `url("${shape}")` } as CSSProperties} />;

export const BackIcon = icon(backShape, "icon icon-directed");
export const ChevronIcon = icon(chevronShape, "icon icon-directed");
export const CloseIcon = icon(closeShape);
export const HomeIcon = icon(homeShape);
export const RankingIcon = icon(rankingShape);
export const RefreshIcon = icon(refreshShape);
export const RestartIcon = icon(restartShape);
export const RotateIcon = icon(rotateShape);
export const SearchIcon = icon(searchShape);
export const SoundOffIcon = icon(soundOffShape);
export const SoundOnIcon = icon(soundOnShape);
export const ThemeIcon = icon(themeShape);
export const VibrationOnIcon = icon(vibrationOnShape);
export const VibrationOffIcon = icon(vibrationOffShape);
export const VideoIcon = icon(videoShape);
