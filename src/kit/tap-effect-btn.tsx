import {
  type ComponentProps,
  type CSSProperties,
  type ReactNode,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { SoundUtil } from "../feedback/sound-util";
import { RouteStore } from "../navigation/route-store";
import { PressCycle } from "./press-cycle";
import { mayStopList } from "./rolling-list";
import "./tap-effect-btn.css";

interface TapEffectBtnProps
  extends Pick<ComponentProps<"button">, "role" | "aria-label" | "aria-checked" | "aria-selected"> {
  /** While the promise that it may give is open, further taps do nothing. */
  onTap?: () => unknown;
  /** For what lasts as long as the finger stays down, wherever it goes. */
  onHold?: (held: boolean) => void;
  /** For what looks pressed together with it. */
  onPress?: (pressed: boolean) => void;
  /** How far it shrinks. */
  scale?: number;
  className?: string;
  children?: ReactNode;
}

/** What every button is made of: it clicks, shrinks under the finger and springs back when what it opens is there. */
export function TapEffectBtn({
  onTap,
  onHold,
  onPress,
  scale = 0.9,
  className = "",
  children,
  ...attributes
}: TapEffectBtnProps) {
  const [pressed, setPressed] = useState(false);
  const [press] = useState(() => new PressCycle(systemClock, setPressed));
  const busy = useRef(false);
  useLayoutEffect(() => {
    if (!pressed || !onPress) return;
    onPress(true);
    return () => onPress(false);
  }, [pressed]);

  const tap = async () => {
    if (!onTap || busy.current) return;
    busy.current = true;
    Injector.provide(SoundUtil).playOnClick();
    try {
      const done = onTap();
      const routes = Injector.provide(RouteStore);
      if (routes.isComing) void press.waitFor(routes.whenShown());
      await done;
    } finally {
      busy.current = false;
    }
  };

  return (
    <button
      {...attributes}
      type="button"
      tabIndex={isOtherOption(attributes) ? -1 : undefined}
      className={`tap-effect ${className}`}
      style={{ "--pressed-scale": scale } as CSSProperties}
      data-pressed={pressed || undefined}
      onPointerDown={(event) => {
        press.down(event);
        if (!onHold) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        onHold(true);
      }}
      onPointerMove={(event) => press.move(event)}
      onPointerUp={() => press.up()}
      onPointerLeave={() => press.up()}
      onPointerCancel={() => press.cancel()}
      onLostPointerCapture={() => onHold?.(false)}
      onTouchStart={(event) => mayStopList(event) && press.cancel()}
      onTouchEnd={(event) => {
        // While another finger rolls a list, browsers know no taps either.
        if (!press.isTap || !event.cancelable) return;
        // Phones give no click after a long press, and a late one could hit what lies there by then.
        event.preventDefault();
        if (isToBeHad(event.currentTarget)) event.currentTarget.click();
      }}
      onClick={(event) => {
        // What lies under the button may react to taps too, but only to those that nobody else takes.
        event.stopPropagation();
        void tap();
      }}
    >
      <span className="tap-effect-visual">{children}</span>
    </button>
  );
}

/** Of tabs and options, a keyboard comes to the chosen one. Arrows lead on from there. */
const isOtherOption = ({
  role,
  ...state
}: Pick<TapEffectBtnProps, "role" | "aria-checked" | "aria-selected">) =>
  (role === "tab" && !state["aria-selected"]) || (role === "radio" && !state["aria-checked"]);

/** A touch may outlive its button, or the page that it lies on. */
const isToBeHad = (button: Element): boolean =>
  !button.closest("[inert]") &&
  button.getClientRects().length > 0 &&
  getComputedStyle(button).visibility === "visible";
