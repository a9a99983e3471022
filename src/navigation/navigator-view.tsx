import { observer } from "mobx-react-lite";
import {
  type CSSProperties,
  createContext,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { systemClock } from "../base/clock";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";
import { arrivalOf, nextFrame } from "./arrival";
import { type RouteEntry, type RouteRequest, RouteStore } from "./route-store";
import { useSecondFrame } from "./use-second-frame";
import "./navigator-view.css";

/** In milliseconds: a touch that comes so soon is meant for what lay there before. */
const reactionTime = 300;

/** The route that a view lies in. */
export const OwnRoute = createContext<RouteEntry | undefined>(undefined);

/** For what keeps a page open only at times. What always does so says it in the request of its route. */
export function usePopGuard(mayPop: () => boolean): void {
  const entry = useContext(OwnRoute);
  useEffect(() => {
    if (entry) entry.mayPop = mayPop;
  });
}

/** Whether the route that the view lies in can be seen: its pictures may come late. For observers. */
export const useHasArrived = (): boolean => useContext(OwnRoute)?.arrived ?? true;

/** Whether the player looks at the route that the view lies in, with nothing on top. For observers. */
export function useIsInFront(): boolean {
  const entry = useContext(OwnRoute);
  const isTop = useHasArrived() && Injector.provide(RouteStore).top === entry;
  return isTop && Injector.provide(AppLifecycle).state === "resumed";
}

/** Draws the open routes one over the other. */
export const NavigatorView = observer(({ routes }: { routes: RouteStore }) =>
  routes.shown.map((entry) => (
    <RouteView
      key={entry.id}
      entry={entry}
      isTop={entry === routes.top}
      isFading={entry.leaving && (entry.isDialog || !routes.isHeld(entry))}
      isBehind={routes.isBehind(entry)}
      dialog={routes.dialogOver(entry)}
      covered={routes.isCovered(entry)}
      routes={routes}
    />
  )),
);

interface RouteViewProps {
  entry: RouteEntry;
  isTop: boolean;
  isFading: boolean;
  isBehind: boolean;
  /** It darkens this page. */
  dialog: RouteEntry | undefined;
  covered: boolean;
  routes: RouteStore;
}

const RouteView = observer((props: RouteViewProps) => {
  const { entry, isTop, isFading, isBehind, dialog, covered, routes } = props;
  const { barrier, transition, content } = entry.request;
  const element = useRef<HTMLDivElement>(null);
  const lastFocus = useRef<HTMLElement>(null);
  // What the app opens with is awake at once.
  const [isAwake, setAwake] = useState(isTop && entry.settled);
  // What lies hidden from the start, as home does under a page that was opened by a link, has time. The frame of the tap
  // that opens a dialog, and may close another one, has enough to do.
  const isLater = useSecondFrame();
  const wasMade = useRef(false);
  wasMade.current ||= (!covered && (!barrier || isLater)) || entry.prepared;
  const isMade = wasMade.current;
  const isSeen = isTop && entry.arrived;
  const inUse = isSeen && isAwake && entry.settled;

  // A dialog that follows another one must not let light in between.
  useLayoutEffect(() => {
    if (isMade && element.current) void arrivalOf(element.current).then(() => entry.arrive());
  }, [entry, isMade]);

  useEffect(() => {
    if (!isSeen) return;
    const cancel = systemClock.after(reactionTime, () => setAwake(true));
    return () => {
      cancel();
      setAwake(false);
    };
  }, [isSeen]);

  // Keyboards and screen readers go where the player looks, and come back to where they were.
  useEffect(() => {
    if (!inUse) return;
    if (barrier && element.current) nameByHeading(element.current, `heading-${entry.id}`);
    void nextFrame().then(() => (lastFocus.current ?? element.current)?.focus({ preventScroll: true }));
  }, [inUse, barrier, entry]);

  const close = () => routes.popIfAllowed();
  const style = {
    "--length": `${isFading ? entry.leaveTime : transition.milliseconds}ms`,
  } as CSSProperties;
  return (
    <div
      ref={element}
      className={`route route-${transition.name}`}
      data-arriving={!entry.arrived || undefined}
      data-settled={entry.settled || undefined}
      data-leaving={isFading || undefined}
      data-behind={isBehind || undefined}
      data-aside={entry.isAside || undefined}
      data-covered={covered || undefined}
      inert={!inUse}
      tabIndex={-1}
      role={barrier && "dialog"}
      style={style}
      onAnimationEnd={(event) => event.target === event.currentTarget && entry.settle()}
      onFocus={(event) => {
        lastFocus.current = event.target as HTMLElement;
      }}
      onClick={(event) => barrier?.dismissible && event.target === event.currentTarget && close()}
      onKeyDown={(event) => barrier && event.key === "Escape" && close()}
    >
      {isMade && <OwnRoute.Provider value={entry}>{content}</OwnRoute.Provider>}
      {!barrier && entry.arrived && <Veil of={dialog?.isAside ? undefined : dialog?.request} />}
    </div>
  );
});

/** Darkens a page under its dialogs. */
function Veil({ of }: { of: RouteRequest | undefined }) {
  const colour = of?.barrier?.colour ?? 0;
  const style = {
    "--length": of && `${of.transition.milliseconds}ms`,
    background: argbToCss(colour, 1),
    opacity: (colour >>> 24) / 255,
  } as CSSProperties;
  return <div className="route-veil" data-dark={colour > 0 || undefined} style={style} />;
}

/** What a screen reader says when a dialog opens. */
function nameByHeading(dialog: Element, id: string): void {
  const heading = dialog.querySelector("h1, h2");
  if (!heading) return;
  heading.id = id;
  dialog.setAttribute("aria-labelledby", id);
}
