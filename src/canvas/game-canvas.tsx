import { useEffect, useRef } from "react";
import { FrameLoop } from "./frame-loop";
import type { Point, Size } from "./geometry";
import { PanGesture, type PanTarget } from "./pan-gesture";
import type { Stage } from "./stage";
import "./game-canvas.css";

/** A game that is played on a canvas of its own. */
export interface CanvasGame extends PanTarget {
  readonly stage: Stage;
  /** Called once, with the canvas's size; drawing begins at once and shows what is there. */
  onLoad(size: Size): Promise<void>;
  update(seconds: number): void;
  render(canvas: CanvasRenderingContext2D): void;
}

interface GameCanvasProps {
  game: CanvasGame;
  /** While the app is in the background nothing moves. */
  paused: boolean;
}

export function GameCanvas({ game, paused }: GameCanvasProps) {
  const element = useRef<HTMLCanvasElement>(null);
  const loop = useRef<FrameLoop>();

  useEffect(() => {
    const canvas = element.current;
    const context = canvas?.getContext("2d");
    if (!canvas || !context) return;
    const size = fitToScreen(canvas);
    const scale = canvas.width / size.width;
    loop.current = new FrameLoop(game.stage, (seconds) => {
      game.update(seconds);
      context.setTransform(scale, 0, 0, scale, 0, 0);
      context.clearRect(0, 0, size.width, size.height);
      game.render(context);
    });
    const release = listen(canvas, new PanGesture(game));
    void game.onLoad(size);
    return () => {
      release();
      loop.current?.stop();
    };
  }, [game]);

  useEffect(() => {
    if (paused) loop.current?.pause();
    else loop.current?.resume();
  }, [paused]);

  return <canvas ref={element} className="game-canvas" />;
}

/** More than three device pixels to a pixel can't be seen, only paid for. */
const sharpest = 3;

function fitToScreen(canvas: HTMLCanvasElement): Size {
  const { width, height } = canvas.getBoundingClientRect();
  const scale = Math.min(window.devicePixelRatio, sharpest);
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  return { width, height };
}

function listen(canvas: HTMLCanvasElement, gesture: PanGesture): () => void {
  const listening = new AbortController();
  const on = (type: string, handle: (event: PointerEvent) => void) =>
    canvas.addEventListener(type, (event) => handle(event as PointerEvent), { signal: listening.signal });
  const at = (event: PointerEvent): Point => ({ x: event.offsetX, y: event.offsetY });
  on("pointerdown", (event) => {
    canvas.setPointerCapture(event.pointerId);
    gesture.down(event.pointerId, at(event));
  });
  on("pointermove", (event) => gesture.move(event.pointerId, at(event)));
  on("pointerup", (event) => gesture.up(event.pointerId));
  on("pointercancel", (event) => gesture.cancel(event.pointerId));
  return () => listening.abort();
}
