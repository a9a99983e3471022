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

/** The space that other things cover: the phone's clock, its camera, its home bar, and a banner. */
export interface ScreenInsets {
  readonly top: number;
  readonly bottom: number;
}

/** A game that is played on canvases of its own. */
export interface CanvasGame extends PanTarget {
  /** From bottom to top. Parts that seldom change cost nothing on a layer of their own. */
  readonly layers: readonly Layer[];
  /** Whether everything for the first frame has been drawn. Observable. */
  readonly isShown: boolean;
  /** The visible buttons, in the order of keyboard navigation. Observable. */
  readonly buttons: readonly GameButton[];
  /** Called before the first frame and whenever the canvases change their size. */
  resize(size: Size, insets: ScreenInsets): void;
  /** May return a promise that resolves when whatever the button opens is closed again. */
  tapButton(button: GameButton): unknown;
}

interface GameCanvasProps {
  game: CanvasGame;
  /** Nothing moves while the game isn't visible. */
  paused: boolean;
  /** Kept free at the bottom. */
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
      // A closed page has no size.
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

/** The app's styles define the insets, since they depend on the browser. */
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
    // Read once per touch: browsers lay out the page for this, which is too slow for every movement.
    corner = area.getBoundingClientRect();
    gesture.down(event.pointerId, pointOf(event));
    area.setPointerCapture(event.pointerId);
  });
  on("pointermove", (event) => gesture.move(event.pointerId, pointOf(event)));
  on("pointerup", ({ pointerId }) => {
    // The page may be closed while the finger is still on it.
    if (area.closest("[inert]")) gesture.cancel(pointerId);
    else gesture.up(pointerId);
  });
  on("pointercancel", ({ pointerId }) => gesture.cancel(pointerId));
  on("lostpointercapture", ({ pointerId }) => gesture.cancel(pointerId));
  // Otherwise browsers check the touch for a long press or a double tap, and delay or drop its events.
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
