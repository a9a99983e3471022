import { observer } from "mobx-react-lite";
import { type CSSProperties, createContext, useContext, useEffect, useLayoutEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { later } from "../base/frames";
import { Injector } from "../base/injector";
import { untilLetGo } from "../base/until-calm";
import { arrivalOf } from "./arrival";
import { useTurn } from "./later";
import { type RouteEntry, RouteStore } from "./route-store";
import "./navigator-view.css";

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
export const useHasArrived = (): boolean => useContext(OwnRoute)?.hasReached("entering") ?? true;

/** Whether the player looks at the route that the view lies in, with nothing on top. For observers. */
export function useIsInFront(): boolean {
  const entry = useContext(OwnRoute);
  return entry !== undefined && Injector.provide(RouteStore).front === entry;
}

/** Whether the view's page is the topmost one, be there dialogs on it or not. For observers. */
export function useIsTopPage(): boolean {
  const entry = useContext(OwnRoute);
  return entry !== undefined && Injector.provide(RouteStore).topPage === entry;
}

/** Draws the open routes one over the other. */
export const NavigatorView = observer(({ routes }: { routes: RouteStore }) =>
  routes.shown.map((entry) => <RouteView key={entry.id} entry={entry} routes={routes} />),
);

const RouteView = observer(({ entry, routes }: { entry: RouteEntry; routes: RouteStore }) => {
  const { phase, request } = entry;
  const { barrier, transition, content } = request;
  const element = useRef<HTMLDivElement>(null);
  const lastFocus = useRef<HTMLElement>(null);
  const inUse = routes.inUse === entry;

  // The frame of the tap that opens a dialog, and may close another one, has enough to do. A page that lies hidden from the
  // start, as home does under one that was opened by a link, has time.
  const isLater = useTurn();
  const isDue = barrier ? isLater : routes.topPage === entry;
  useLayoutEffect(() => {
    if (isDue) entry.reach("arriving");
  }, [entry, isDue]);

  useLayoutEffect(() => {
    if (phase !== "arriving" || !element.current) return;
    const arrival = arrivalOf(element.current);
    void (request.isUnasked ? arrival.then(untilLetGo) : arrival).then(() => routes.arrive(entry));
  }, [entry, phase, routes, request]);

  // Keyboards and screen readers go where the player looks, and come back to where they were.
  useEffect(() => {
    if (!inUse) return;
    if (barrier && element.current) nameByHeading(element.current, `heading-${entry.id}`);
    return later(() => (lastFocus.current ?? element.current)?.focus({ preventScroll: true }));
  }, [inUse, barrier, entry]);

  const close = () => routes.popIfAllowed();
  const length = phase === "leaving" ? entry.leaveTime : transition.milliseconds;
  return (
    <div
      ref={element}
      className={`route route-${transition.name}`}
      data-phase={phase}
      data-behind={routes.isBehind(entry) || undefined}
      data-covered={routes.isCovered(entry) || undefined}
      inert={!inUse}
      tabIndex={-1}
      role={barrier && "dialog"}
      style={{ "--length": `${length}ms` } as CSSProperties}
      onAnimationEnd={(event) => event.target === event.currentTarget && entry.reach("open")}
      onFocus={(event) => {
        lastFocus.current = event.target as HTMLElement;
      }}
      onClick={(event) => barrier?.dismissible && event.target === event.currentTarget && close()}
      onKeyDown={(event) => barrier && event.key === "Escape" && close()}
    >
      {phase !== "waiting" && <OwnRoute.Provider value={entry}>{content}</OwnRoute.Provider>}
      {!barrier && entry.hasReached("entering") && <Veil of={routes.dialogOver(entry)} />}
    </div>
  );
});

/** Darkens a page under its dialogs. */
function Veil({ of }: { of: RouteEntry | undefined }) {
  const { barrier, transition } = of?.request ?? {};
  const colour = (of?.phase !== "aside" && barrier?.colour) || 0;
  const style = {
    "--length": transition && `${transition.milliseconds}ms`,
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
