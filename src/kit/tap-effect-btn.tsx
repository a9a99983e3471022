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
  /** If it returns a promise, further taps do nothing until that has settled. */
  onTap?: () => unknown;
  /** For actions that last while the finger is down, wherever it moves. */
  onHold?: (held: boolean) => void;
  /** For other elements that should look pressed, too. */
  onPress?: (pressed: boolean) => void;
  /** The size while pressed. */
  scale?: number;
  className?: string;
  children?: ReactNode;
}

/** The base of every button: it clicks, shrinks under the finger and springs back when what it opens is visible. */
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
      if (routes.isLoading) void press.waitFor(routes.whenLoaded());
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
        // While another finger scrolls a list, browsers don't recognise taps either.
        if (!press.isTap || !event.cancelable) return;
        // Phones send no click after a long press, and a late click could hit something that has appeared since.
        event.preventDefault();
        if (isTappable(event.currentTarget)) event.currentTarget.click();
      }}
      onClick={(event) => {
        // Elements below the button may react to taps too, but not to this one.
        event.stopPropagation();
        void tap();
      }}
    >
      <span className="tap-effect-visual">{children}</span>
    </button>
  );
}

/** In a group of tabs or options, the keyboard focus goes to the chosen one, and the arrow keys to the others. */
const isOtherOption = ({
  role,
  ...state
}: Pick<TapEffectBtnProps, "role" | "aria-checked" | "aria-selected">) =>
  (role === "tab" && !state["aria-selected"]) || (role === "radio" && !state["aria-checked"]);

/** A touch may end after its button, or the page with it, has gone. */
const isTappable = (button: Element): boolean =>
  !button.closest("[inert]") &&
  button.getClientRects().length > 0 &&
  getComputedStyle(button).visibility === "visible";
