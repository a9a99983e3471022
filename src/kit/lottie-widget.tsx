import { observer } from "mobx-react-lite";
import { useEffect, useRef } from "react";
import { pause, systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import type { Lottie } from "../canvas/lottie";
import { LottieCache } from "../canvas/lottie-cache";
import { useHasAppeared } from "../navigation/navigator-view";
import { playFor } from "./play-for";
import "./lottie-widget.css";

interface LottieWidgetProps {
  path: string;
  /** Milliseconds before it starts. */
  delay?: number;
  /** The share of the animation that is played; it stops there. */
  until?: number;
  /** Called in its first frame. */
  onStart?: () => void;
  /** Also called if the animation can't be loaded, so that nobody waits for it forever. */
  onComplete?: () => void;
  /** Sets the width or the height; the other one follows. */
  className: string;
}

/** Plays a packaged vector animation once. Touches pass through it. */
export const LottieWidget = observer((props: LottieWidgetProps) => {
  const { path, delay = 0, until = 1, onStart, onComplete, className } = props;
  const isSeen = useHasAppeared();
  const animations = Injector.provide(LottieCache);
  const known = animations.get(path);
  const element = useRef<HTMLCanvasElement>(null);

  // A new callback doesn't restart the animation.
  useEffect(() => {
    if (!isSeen) return;
    let stop = () => {};
    let gone = false;
    const play = async () => {
      await pause(systemClock, delay);
      const animation = await animations.preCache(path);
      if (gone || !element.current) return;
      if (!animation) return onComplete?.();
      const draw = prepare(element.current, animation);
      let hasStarted = false;
      stop = playFor(until * animation.seconds * 1000, (share) => {
        draw(until * share);
        if (!hasStarted) onStart?.();
        hasStarted = true;
        if (share === 1) onComplete?.();
      });
    };
    void play();
    return () => {
      gone = true;
      stop();
    };
  }, [path, isSeen]);

  return (
    <canvas
      ref={element}
      className={`lottie ${className}`}
      style={known && { aspectRatio: aspectOf(known) }}
    />
  );
});

/** The maximum pixel ratio: more isn't visible in motion. */
const sharpest = 2;

/** Sets the canvas's size only in the first frame: earlier, other elements may still force a layout. */
function prepare(canvas: HTMLCanvasElement, animation: Lottie): (share: number) => void {
  canvas.style.aspectRatio = aspectOf(animation);
  const scale = Math.min(window.devicePixelRatio, sharpest);
  const [width, height] = [scale * canvas.clientWidth, scale * canvas.clientHeight];
  let context: CanvasRenderingContext2D | undefined;
  return (share) => {
    if (context) context.clearRect(0, 0, width, height);
    else {
      canvas.width = width;
      canvas.height = height;
      context = canvas.getContext("2d") as CanvasRenderingContext2D;
    }
    animation.draw(context, { left: 0, top: 0, width, height }, share);
  };
}

const aspectOf = ({ width, height }: Lottie): string => `${width} / ${height}`;
