import { Reaction } from "mobx";
import { useEffect, useRef } from "react";
import type { ReportError } from "../base/report-error";
import { FrameLoop } from "./frame-loop";
import type { Size } from "./geometry";
import { PanGesture, type PanTarget } from "./pan-gesture";
import type { Stage } from "./stage";
import "./game-canvas.css";

/** The parts of the screen that belong to the phone: its clock, its camera, its home bar. */
export interface ScreenInsets {
  readonly top: number;
  readonly bottom: number;
}

/** A game that is played on a canvas of its own. */
export interface CanvasGame extends PanTarget {
  readonly stage: Stage;
  /** Called before the first frame and whenever the canvas has another size. */
  resize(size: Size, insets: ScreenInsets): void;
  render(canvas: CanvasRenderingContext2D): void;
}

interface GameCanvasProps {
  game: CanvasGame;
  /** While the app is in the background nothing moves. */
  paused: boolean;
  reportError: ReportError;
}

export function GameCanvas({ game, paused, reportError }: GameCanvasProps) {
  const element = useRef<HTMLCanvasElement>(null);
  const loop = useRef<FrameLoop | null>(null);
  const gesture = useRef<PanGesture | null>(null);

  useEffect(() => {
    const canvas = element.current as HTMLCanvasElement;
    const pan = new PanGesture(game);
    gesture.current = pan;
    // The canvas follows what MobX observes like any other view: what the last frame showed is drawn anew on a change.
    const shown = new Reaction("game canvas", () => game.stage.invalidate());
    const frames = new FrameLoop(game.stage, (seconds) => {
      guard(reportError, "game update", () => game.stage.update(seconds));
      shown.track(() => guard(reportError, "game render", () => draw(canvas, game)));
    });
    loop.current = frames;
    const sizes = new ResizeObserver(() => {
      // A page that is closed has no size any more.
      if (canvas.clientWidth > 0) game.resize(fitToScreen(canvas), screenInsets());
    });
    sizes.observe(canvas);
    const release = listen(canvas, pan, reportError);
    return () => {
      release();
      sizes.disconnect();
      shown.dispose();
      frames.pause();
    };
  }, [game, reportError]);

  useEffect(() => {
    if (paused) {
      gesture.current?.cancel();
      loop.current?.pause();
    } else loop.current?.resume();
  }, [paused]);

  return <canvas ref={element} className="game-canvas" />;
}

/** An error costs the frame or the touch in which it happened. The game goes on with the next one. */
function guard(reportError: ReportError, reason: string, act: () => void): void {
  try {
    act();
  } catch (error) {
    reportError(error, reason);
  }
}

function draw(canvas: HTMLCanvasElement, game: CanvasGame): void {
  const context = canvas.getContext("2d") as CanvasRenderingContext2D;
  const scale = canvas.width / canvas.clientWidth;
  context.setTransform(scale, 0, 0, scale, 0, 0);
  context.clearRect(0, 0, canvas.clientWidth, canvas.clientHeight);
  game.render(context);
}

/** More than three device pixels to a pixel can't be seen, only paid for. */
const sharpest = 3;

function fitToScreen(canvas: HTMLCanvasElement): Size {
  const { clientWidth: width, clientHeight: height } = canvas;
  const scale = Math.min(window.devicePixelRatio, sharpest);
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  return { width, height };
}

/** The app's styles know them, as the browser's view of the screen. */
function screenInsets(): ScreenInsets {
  const root = getComputedStyle(document.documentElement);
  const inset = (side: string) => Number.parseFloat(root.getPropertyValue(`--inset-${side}`)) || 0;
  return { top: inset("top"), bottom: inset("bottom") };
}

function listen(canvas: HTMLCanvasElement, gesture: PanGesture, reportError: ReportError): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  const on = (type: PointerEventType, handle: PointerHandler) =>
    canvas.addEventListener(
      type,
      ({ pointerId, offsetX, offsetY, button }) =>
        guard(reportError, type, () => handle(pointerId, { x: offsetX, y: offsetY }, button)),
      { signal },
    );
  on("pointerdown", (pointer, point, button) => {
    if (button !== 0) return;
    gesture.down(pointer, point);
    canvas.setPointerCapture(pointer);
  });
  on("pointermove", (pointer, point) => gesture.move(pointer, point));
  on("pointerup", (pointer) => gesture.up(pointer));
  on("pointercancel", (pointer) => gesture.cancel(pointer));
  on("lostpointercapture", (pointer) => gesture.cancel(pointer));
  // Else browsers look for a long press or a double tap in the touch, and hold back or take away what belongs to it.
  canvas.addEventListener("touchstart", (event) => event.preventDefault(), { passive: false, signal });
  return () => listening.abort();
}

type PointerEventType = "pointerdown" | "pointermove" | "pointerup" | "pointercancel" | "lostpointercapture";
type PointerHandler = (pointer: number, point: { x: number; y: number }, button: number) => void;
