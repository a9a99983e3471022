import { useEffect, useRef } from "react";
import type { ReportError } from "../base/report-error";
import type { Size } from "./geometry";
import { guard } from "./guard";
import { type Layer, LayerView } from "./layer-view";
import { PanGesture, type PanTarget } from "./pan-gesture";
import "./game-canvas.css";

/** The parts of the screen that belong to the phone: its clock, its camera, its home bar. */
export interface ScreenInsets {
  readonly top: number;
  readonly bottom: number;
}

/** A game that is played on canvases of its own. */
export interface CanvasGame extends PanTarget {
  /** They cover each other, the last one all others. What seldom changes costs nothing on a layer of its own. */
  readonly layers: readonly Layer[];
  /** Called before the first frame and whenever the canvases have another size. */
  resize(size: Size, insets: ScreenInsets): void;
}

interface GameCanvasProps {
  game: CanvasGame;
  /** While the app is in the background nothing moves. */
  paused: boolean;
  reportError: ReportError;
}

export function GameCanvas({ game, paused, reportError }: GameCanvasProps) {
  const element = useRef<HTMLDivElement>(null);
  const views = useRef<readonly LayerView[]>([]);
  const gesture = useRef<PanGesture | null>(null);

  useEffect(() => {
    const area = element.current as HTMLDivElement;
    const pan = new PanGesture(game);
    gesture.current = pan;
    const canvases = area.querySelectorAll("canvas");
    const shown = game.layers.map(
      (layer, index) => new LayerView(canvases[index] as HTMLCanvasElement, layer, reportError),
    );
    views.current = shown;
    const sizes = new ResizeObserver(() => {
      const size = { width: area.clientWidth, height: area.clientHeight };
      // A page that is closed has no size any more.
      if (size.width === 0) return;
      game.resize(size, screenInsets());
      for (const view of shown) view.resize(size);
    });
    sizes.observe(area);
    const release = listen(area, pan, reportError);
    return () => {
      release();
      sizes.disconnect();
      for (const view of shown) view.dispose();
    };
  }, [game, reportError]);

  useEffect(() => {
    if (paused) gesture.current?.cancel();
    for (const view of views.current) {
      if (paused) view.pause();
      else view.resume();
    }
  }, [paused]);

  return (
    <div ref={element} className="game-canvas">
      {game.layers.map((_, index) => (
        <canvas key={index} />
      ))}
    </div>
  );
}

/** The app's styles know them, as the browser's view of the screen. */
function screenInsets(): ScreenInsets {
  const root = getComputedStyle(document.documentElement);
  const inset = (side: string) => Number.parseFloat(root.getPropertyValue(`--inset-${side}`)) || 0;
  return { top: inset("top"), bottom: inset("bottom") };
}

function listen(area: HTMLElement, gesture: PanGesture, reportError: ReportError): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  const on = (type: PointerEventType, handle: PointerHandler) =>
    area.addEventListener(
      type,
      ({ pointerId, offsetX, offsetY, button }) =>
        guard(reportError, type, () => handle(pointerId, { x: offsetX, y: offsetY }, button)),
      { signal },
    );
  on("pointerdown", (pointer, point, button) => {
    if (button !== 0) return;
    gesture.down(pointer, point);
    area.setPointerCapture(pointer);
  });
  on("pointermove", (pointer, point) => gesture.move(pointer, point));
  on("pointerup", (pointer) => gesture.up(pointer));
  on("pointercancel", (pointer) => gesture.cancel(pointer));
  on("lostpointercapture", (pointer) => gesture.cancel(pointer));
  // Else browsers look for a long press or a double tap in the touch, and hold back or take away what belongs to it.
  area.addEventListener("touchstart", (event) => event.preventDefault(), { passive: false, signal });
  return () => listening.abort();
}

type PointerEventType = "pointerdown" | "pointermove" | "pointerup" | "pointercancel" | "lostpointercapture";
type PointerHandler = (pointer: number, point: { x: number; y: number }, button: number) => void;
