/*
 * Shows the avatars as a radio group that scrolls sideways, with an arrow at each end. The parent
 * owns the choice and gets each tap through the callback; the component itself only tracks whether
 * something is hidden at either end. That state is recomputed from the grid's scroll position
 * after the first layout and on each scroll, and it switches the arrows on and off.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { chooseByArrowKey } from "../kit/choose-by-arrow-key";
import { ChevronIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { S } from "../texts/s";
import { avatarKeys } from "./avatars";
import { UserAvatarWidget } from "./user-avatar-widget";
import "./avatar-picker.css";

/**
 * The opening position is calculated from these two numbers, so they have to agree with the grid's
 * style sheet.
 */
const rows = 3;
/** A cell and its gap. */
const pitch = 59;

interface AvatarPickerProps {
  chosen: string;
  onChoose: (avatar: string) => void;
}

/** All avatars in three rows that scroll sideways. The arrows jump to the ends. */
export function AvatarPicker({ chosen, onChoose }: AvatarPickerProps) {
  const grid = useRef<HTMLDivElement>(null);
  // If the player's avatar no longer exists, the first one is shown.
  const chosenIndex = Math.max(0, avatarKeys.indexOf(chosen));
  // Only a guess for the first render; the layout effect replaces it with measured values.
  const [isBehind, setBehind] = useState({ start: false, end: true });
  const update = () => {
    if (!grid.current) return;
    const { scrollLeft, scrollWidth, clientWidth } = grid.current;
    // In right-to-left layouts, `scrollLeft` is negative.
    const offset = Math.abs(scrollLeft);
    // One pixel of tolerance, because scroll positions can be fractional and may stop just short
    // of the end.
    setBehind({ start: offset > 0, end: offset < scrollWidth - clientWidth - 1 });
  };
  // Takes the distance from the starting edge in either direction of writing and adds the sign
  // that the browser expects.
  const scrollTo = (offset: number, behavior: ScrollBehavior) => {
    const sign = document.documentElement.dir === "rtl" ? -1 : 1;
    grid.current?.scrollTo({ left: sign * offset, behavior });
  };
  // Opens at the chosen avatar; later the position is up to the player.
  useLayoutEffect(() => {
    // Avatars fill the grid column by column: index 10 is in column 3, so the grid opens at 3 × 59
    // = 177 pixels. It jumps without animation, before the first paint.
    scrollTo(Math.floor(chosenIndex / rows) * pitch, "instant");
    update();
  }, []);
  return (
    <div className="avatar-picker">
      <Arrow
        name={S.load_failed_back}
        isOn={isBehind.start}
        className="avatar-picker-back"
        onTap={() => scrollTo(0, "smooth")}
      />
      <div
        ref={grid}
        className="avatar-grid"
        role="radiogroup"
        aria-label={S.avatar}
        onKeyDown={chooseByArrowKey}
        onScroll={update}
      >
        {avatarKeys.map((avatar, index) => (
          <TapEffectBtn
            key={avatar}
            role="radio"
            aria-label={`${S.avatar} ${index + 1}`}
            aria-checked={index === chosenIndex}
            className="avatar-cell"
            onTap={() => onChoose(avatar)}
          >
            <UserAvatarWidget avatar={avatar} size={50} />
          </TapEffectBtn>
        ))}
      </div>
      <Arrow
        name={S.game_over_next}
        isOn={isBehind.end}
        onTap={() => scrollTo(grid.current?.scrollWidth ?? 0, "smooth")}
      />
    </div>
  );
}

/**
 * One of the two end arrows. When off, it stays in place but loses its tap handler, and the
 * attribute that marks it for styling is set; when on, the attribute is left out.
 */
interface ArrowProps {
  name: string;
  isOn: boolean;
  className?: string;
  onTap: () => void;
}

const Arrow = ({ name, isOn, className = "", onTap }: ArrowProps) => (
  <TapEffectBtn aria-label={name} onTap={isOn ? onTap : undefined}>
    <span className={`avatar-picker-arrow ${className}`} data-off={!isOn || undefined}>
      <ChevronIcon />
    </span>
  </TapEffectBtn>
);
