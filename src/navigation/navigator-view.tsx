import { observer } from "mobx-react-lite";
import { type CSSProperties, createContext, useContext, useEffect, useLayoutEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { later } from "../base/frames";
import { Injector } from "../base/injector";
import { untilLetGo } from "../base/until-calm";
import { useTurn } from "./later";
import { type RouteEntry, RouteStore } from "./route-store";
import { untilLoaded } from "./until-loaded";
import "./navigator-view.css";

/** The route that a view belongs to. */
export const RouteContext = createContext<RouteEntry | undefined>(undefined);

/** For views that refuse to close only at times. Those that always do say so in their `RouteRequest`. */
export function usePopGuard(mayPop: () => boolean): void {
  const entry = useContext(RouteContext);
  useEffect(() => {
    if (entry) entry.mayPop = mayPop;
  });
}

/** Whether the view's route has loaded and become visible. For observers. */
export const useHasAppeared = (): boolean => useContext(RouteContext)?.hasReached("entering") ?? true;

/** Whether the player sees the view's route, with nothing on top. For observers. */
export function useIsInFront(): boolean {
  const entry = useContext(RouteContext);
  return entry !== undefined && Injector.provide(RouteStore).front === entry;
}

/** Whether the view's page is the topmost one. Dialogs may be open on top of it. For observers. */
export function useIsTopPage(): boolean {
  const entry = useContext(RouteContext);
  return entry !== undefined && Injector.provide(RouteStore).topPage === entry;
}

/** Renders the open routes on top of each other. */
export const NavigatorView = observer(({ routes }: { routes: RouteStore }) =>
  routes.rendered.map((entry) => <RouteView key={entry.id} entry={entry} routes={routes} />),
);

const RouteView = observer(({ entry, routes }: { entry: RouteEntry; routes: RouteStore }) => {
  const { phase, request } = entry;
  const { barrier, transition, content } = request;
  const element = useRef<HTMLDivElement>(null);
  const lastFocus = useRef<HTMLElement>(null);
  const isInteractive = routes.interactive === entry;

  // The frame of the tap is busy enough without the dialog. A page that is covered from the start, like home below a page
  // that a link has opened, waits until it is the top page or `fetchAhead` renders it.
  const hasTurn = useTurn();
  const isDue = barrier ? hasTurn : routes.topPage === entry;
  useLayoutEffect(() => {
    if (isDue) entry.advanceTo("loading");
  }, [entry, isDue]);

  useLayoutEffect(() => {
    if (phase !== "loading" || !element.current) return;
    const loaded = untilLoaded(element.current);
    void (request.opensByItself ? loaded.then(untilLetGo) : loaded).then(() => routes.show(entry));
  }, [entry, phase, routes, request]);

  // The focus follows the player to the top route, and returns to where it was.
  useEffect(() => {
    if (!isInteractive) return;
    if (barrier && element.current) nameByHeading(element.current, `heading-${entry.id}`);
    return later(() => (lastFocus.current ?? element.current)?.focus({ preventScroll: true }));
  }, [isInteractive, barrier, entry]);

  const close = () => routes.popIfAllowed();
  const length = phase === "leaving" ? entry.leaveTime : transition.milliseconds;
  return (
    <div
      ref={element}
      className={`route route-${transition.name}`}
      data-phase={phase}
      data-behind={routes.isBehind(entry) || undefined}
      data-covered={routes.isCovered(entry) || undefined}
      inert={!isInteractive}
      tabIndex={-1}
      role={barrier && "dialog"}
      style={{ "--length": `${length}ms` } as CSSProperties}
      onAnimationEnd={(event) => event.target === event.currentTarget && entry.advanceTo("open")}
      onFocus={(event) => {
        lastFocus.current = event.target as HTMLElement;
      }}
      onClick={(event) => barrier?.dismissible && event.target === event.currentTarget && close()}
      onKeyDown={(event) => barrier && event.key === "Escape" && close()}
    >
      {phase !== "requested" && <RouteContext.Provider value={entry}>{content}</RouteContext.Provider>}
      {!barrier && entry.hasReached("entering") && <Backdrop dialog={routes.dialogOver(entry)} />}
    </div>
  );
});

/** Darkens a page below its dialogs. */
function Backdrop({ dialog }: { dialog: RouteEntry | undefined }) {
  const { barrier, transition } = dialog?.request ?? {};
  const colour = (dialog?.phase !== "hidden" && barrier?.colour) || 0;
  const style = {
    "--length": transition && `${transition.milliseconds}ms`,
    background: argbToCss(colour, 1),
    opacity: (colour >>> 24) / 255,
  } as CSSProperties;
  return <div className="route-backdrop" data-dark={colour > 0 || undefined} style={style} />;
}

/** Screen readers announce a dialog by its heading. */
function nameByHeading(dialog: Element, id: string): void {
  const heading = dialog.querySelector("h1, h2");
  if (!heading) return;
  heading.id = id;
  dialog.setAttribute("aria-labelledby", id);
}
