/*
 * Builds icon components from code points, which lie in Unicode's private use area and so mean
 * nothing without the matching font. Those made by `icon` are hidden from screen readers, so a
 * button that holds nothing else needs its own label.
 */
import "./icons.css";

/** A character of our icon font, in the size and colour of the surrounding text. */
/* @__NO_SIDE_EFFECTS__ */
const icon =
  (code: number, className = "icon") =>
  () => (
    <span className={className} aria-hidden="true">
      {String.fromCodePoint(code)}
    </span>
  );

export const ChevronIcon = icon(0xe820, "icon icon-directed");
export const CloseIcon = icon(0xe817);
export const HomeIcon = icon(0xe809);
export const RefreshIcon = icon(0xe810);
export const RestartIcon = icon(0xe80a);
export const ShareIcon = icon(0xe815);
export const SoundOffIcon = icon(0xe80d);
export const SoundOnIcon = icon(0xe80e);
export const VideoIcon = icon(0xe81b);
export const OfflineIcon = icon(0xe829);
export const ThemeIcon = icon(0xe816);
export const TranslateIcon = icon(0xe811);
export const VibrationOffIcon = icon(0xe801);
export const VibrationOnIcon = icon(0xe800);
/**
 * The span is empty: what it shows comes from its classes alone.
 */
export const SearchIcon = () => <span className="icon icon-search" />;
export const RankingIcon = () => <span className="icon icon-ranking" />;
