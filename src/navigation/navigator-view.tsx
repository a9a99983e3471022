import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import type { RouteEntry, RouteStore } from "./route-store";
import "./navigator-view.css";

/** Draws the open routes one over the other. */
export const NavigatorView = observer(({ routes }: { routes: RouteStore }) => {
  const covering = routes.shown.findLastIndex((entry) => entry.settled && !entry.isDialog && !entry.leaving);
  return routes.shown.map((entry, index) => (
    <RouteView
      key={entry.id}
      entry={entry}
      covered={index < covering}
      close={() => routes.remove(entry, undefined)}
    />
  ));
});

interface RouteViewProps {
  entry: RouteEntry;
  covered: boolean;
  close: () => void;
}

const RouteView = observer(({ entry, covered, close }: RouteViewProps) => {
  const { barrier, transition, content } = entry.request;
  const style = { "--length": `${transition.milliseconds}ms`, "--barrier": barrier?.colour } as CSSProperties;
  return (
    <div
      className={`route route-${transition.name}`}
      data-leaving={entry.leaving || undefined}
      data-covered={covered || undefined}
      role={barrier && "dialog"}
      style={style}
      onAnimationEnd={(event) => event.target === event.currentTarget && entry.settle()}
    >
      {barrier && <div className="route-barrier" onClick={barrier.dismissible ? close : undefined} />}
      {content}
    </div>
  );
});
