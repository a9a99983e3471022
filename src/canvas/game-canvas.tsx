import { observer } from "mobx-react-lite";
import { useEffect, useRef } from "react";
import type { ReportError } from "../base/report-error";
import { FrameLoop } from "./frame-loop";
import type { GameButton } from "./game-button";
import type { Point, Size } from "./geometry";
import { guard } from "./guard";
import { type Layer, LayerView } from "./layer-view";
import { PanGesture, type PanTarget } from "./pan-gesture";
import "./game-canvas.css";

/** What lies over the game: the phone's clock, its camera, its home bar, and a banner. */
export interface ScreenInsets {
  readonly top: number;
  readonly bottom: number;
}

/** A game that is played on canvases of its own. */
export interface CanvasGame extends PanTarget {
  /** They cover each other, the last one all others. What seldom changes costs nothing on a layer of its own. */
  readonly layers: readonly Layer[];
  /** All that the first frame needs is on them. Observable. */
  readonly isShown: boolean;
  /** Those that it shows, in the order in which a keyboard comes to them. Observable. */
  readonly buttons: readonly GameButton[];
  /** Called before the first frame and whenever the canvases have another size. */
  resize(size: Size, insets: ScreenInsets): void;
  /** May answer when what the button opens is closed again. */
  tapButton(button: GameButton): unknown;
}

interface GameCanvasProps {
  game: CanvasGame;
  /** While nobody sees it nothing moves. */
  paused: boolean;
  /** Kept free at the foot. */
  bannerHeight?: number | undefined;
  reportError: ReportError;
}

export const GameCanvas = observer(({ game, paused, bannerHeight = 0, reportError }: GameCanvasProps) => {
  const element = useRef<HTMLDivElement>(null);
  const frames = useRef<FrameLoop | null>(null);
  const gesture = useRef<PanGesture | null>(null);

  useEffect(() => {
    const area = element.current as HTMLDivElement;
    const pan = new PanGesture(game);
    gesture.current = pan;
    const canvases = area.querySelectorAll("canvas");
    const views = game.layers.map(
      (layer, index) => new LayerView(canvases[index] as HTMLCanvasElement, layer, reportError),
    );
    frames.current = new FrameLoop(views);
    const sizes = new ResizeObserver(() => {
      const size = { width: area.clientWidth, height: area.clientHeight };
      // A page that is closed has no size any more.
      if (size.width === 0) return;
      game.resize(size, screenInsets(bannerHeight));
      for (const view of views) view.resize(size);
    });
    sizes.observe(area);
    const release = listen(area, pan, reportError);
    return () => {
      release();
      sizes.disconnect();
      frames.current?.pause();
      for (const view of views) view.dispose();
    };
  }, [game, bannerHeight, reportError]);

  useEffect(() => {
    if (paused) {
      gesture.current?.cancel();
      frames.current?.pause();
    } else frames.current?.resume();
  }, [paused]);

  return (
    <div ref={element} className="game-canvas" aria-busy={!game.isShown}>
      {game.layers.map((_, index) => (
        <canvas key={index} aria-hidden />
      ))}
    </div>
  );
});

/** The app's styles know them, as the browser's view of the screen. */
function screenInsets(bannerHeight: number): ScreenInsets {
  const root = getComputedStyle(document.documentElement);
  const inset = (side: string) => Number.parseFloat(root.getPropertyValue(`--inset-${side}`)) || 0;
  return { top: inset("top"), bottom: inset("bottom") + bannerHeight };
}

function listen(area: HTMLElement, gesture: PanGesture, reportError: ReportError): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  let corner: Point = { x: 0, y: 0 };
  const pointOf = ({ clientX, clientY }: PointerEvent) => ({ x: clientX - corner.x, y: clientY - corner.y });
  const on = (type: keyof typeof gestures, handle: (event: PointerEvent) => void) => {
    const reason = `PuzzleGame ${gestures[type]}`;
    area.addEventListener(type, (event) => guard(reportError, reason, () => handle(event)), { signal });
  };
  on("pointerdown", (event) => {
    if (event.button !== 0) return;
    // Browsers lay the page out to answer this: too much for every move.
    corner = area.getBoundingClientRect();
    gesture.down(event.pointerId, pointOf(event));
    area.setPointerCapture(event.pointerId);
  });
  on("pointermove", (event) => gesture.move(event.pointerId, pointOf(event)));
  on("pointerup", ({ pointerId }) => {
    // The finger may outlast the page that it lies on.
    if (area.closest("[inert]")) gesture.cancel(pointerId);
    else gesture.up(pointerId);
  });
  on("pointercancel", ({ pointerId }) => gesture.cancel(pointerId));
  on("lostpointercapture", ({ pointerId }) => gesture.cancel(pointerId));
  // Else browsers look for a long press or a double tap in the touch, and hold back or take away what belongs to it.
  area.addEventListener("touchstart", (event) => event.cancelable && event.preventDefault(), {
    passive: false,
    signal,
  });
  return () => listening.abort();
}

/** What crash reports call them. */
const gestures = {
  pointerdown: "onPanStart",
  pointermove: "onPanUpdate",
  pointerup: "onPanEnd",
  pointercancel: "onPanCancel",
  lostpointercapture: "onPanCancel",
} as const;
