import { Reaction } from "mobx";
import { useEffect, useRef } from "react";
import type { ReportError } from "../base/report-error";
import { FrameLoop } from "./frame-loop";
import type { Size } from "./geometry";
import { PanGesture, type PanTarget } from "./pan-gesture";
import type { Stage } from "./stage";
import "./game-canvas.css";

/** A game that is played on a canvas of its own. */
export interface CanvasGame extends PanTarget {
  readonly stage: Stage;
  /** Called before the first frame and whenever the canvas has another size. */
  resize(size: Size): void;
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

  useEffect(() => {
    const canvas = element.current as HTMLCanvasElement;
    loop.current = new FrameLoop(game.stage, drawing(canvas, game, reportError));
    const sizes = new ResizeObserver(() => game.resize(fitToScreen(canvas)));
    sizes.observe(canvas);
    const release = listen(canvas, new PanGesture(game), reportError);
    return () => {
      release();
      sizes.disconnect();
      loop.current?.stop();
    };
  }, [game, reportError]);

  useEffect(() => {
    if (paused) loop.current?.pause();
    else loop.current?.resume();
  }, [paused]);

  return <canvas ref={element} className="game-canvas" />;
}

/**
 * One frame. The canvas follows what MobX observes like any other view: it is drawn again when something changes
 * that the last frame showed. A frame that fails is reported, and the next one runs as usual.
 */
function drawing(canvas: HTMLCanvasElement, game: CanvasGame, reportError: ReportError) {
  const context = canvas.getContext("2d") as CanvasRenderingContext2D;
  const shown = new Reaction("game canvas", () => game.stage.invalidate());
  return (seconds: number) => {
    try {
      game.stage.update(seconds);
      const scale = canvas.width / canvas.clientWidth;
      context.setTransform(scale, 0, 0, scale, 0, 0);
      context.clearRect(0, 0, canvas.clientWidth, canvas.clientHeight);
      shown.track(() => game.render(context));
    } catch (error) {
      reportError(error, "game frame");
    }
  };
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

function listen(canvas: HTMLCanvasElement, gesture: PanGesture, reportError: ReportError): () => void {
  const listening = new AbortController();
  const on = (type: "pointerdown" | "pointermove" | "pointerup" | "pointercancel", handle: PointerHandler) =>
    canvas.addEventListener(
      type,
      ({ pointerId, offsetX, offsetY }) => {
        try {
          handle(pointerId, { x: offsetX, y: offsetY });
        } catch (error) {
          reportError(error, type);
        }
      },
      { signal: listening.signal },
    );
  on("pointerdown", (pointer, point) => {
    canvas.setPointerCapture(pointer);
    gesture.down(pointer, point);
  });
  on("pointermove", (pointer, point) => gesture.move(pointer, point));
  on("pointerup", (pointer) => gesture.up(pointer));
  on("pointercancel", (pointer) => gesture.cancel(pointer));
  return () => listening.abort();
}

type PointerHandler = (pointer: number, point: { x: number; y: number }) => void;
