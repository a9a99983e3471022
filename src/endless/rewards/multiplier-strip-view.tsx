import { type CSSProperties, type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { addressOf } from "../../base/address-of";
import { gradientToCss } from "../../base/colour";
import type { GameRoundConfig } from "../../config/records/game-round-config";
import { getMulti, pointerAt, pointerWidth } from "./multiplier-strip";
import "../../kit/outlined-letters.css";
import "./multiplier-strip.css";

interface MultiplierStripProps {
  config: GameRoundConfig;
  pointer: RefObject<HTMLImageElement | null>;
  isStopped: boolean;
  /** Hears each other multiplier that the pointer reaches. */
  onReach: (multiple: number) => void;
}

/** In milliseconds: when the strip is there, and the pointer's way from one end to the other. */
const arrival = 2100;
const sweep = 1000;

/** The pointer runs to and fro over the multipliers until the player stops it. */
export function MultiplierStrip({ config, pointer, isStopped, onReach }: MultiplierStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const runs = useRef(-arrival);
  /** As it was laid out last. Asked in each frame, browsers would do that anew. */
  const width = useRef(0);

  useEffect(() => {
    const sizes = new ResizeObserver(([entry]) => {
      width.current = entry?.contentRect.width ?? 0;
    });
    sizes.observe(strip.current as HTMLDivElement);
    return () => sizes.disconnect();
  }, []);

  // The player gets what they have seen: the pointer stops before the next frame could move it.
  useLayoutEffect(() => {
    if (isStopped) return;
    let last = performance.now();
    let request = requestAnimationFrame(function next(now) {
      request = requestAnimationFrame(next);
      runs.current += now - last;
      last = now;
      const element = pointer.current;
      if (!element || width.current === 0) return;
      const round = (Math.max(0, runs.current) / sweep) % 2;
      const progress = round > 1 ? 2 - round : round;
      element.style.setProperty("--pointer", `${pointerAt(progress)}`);
      onReach(getMulti(config, width.current, progress));
    });
    return () => cancelAnimationFrame(request);
  }, [config, pointer, isStopped, onReach]);

  const { rewardMultiL, rewardMultiC, rewardMultiW } = config;
  return (
    <div
      ref={strip}
      className="multiplier-strip"
      style={{ "--pointer-width": `${pointerWidth}px` } as CSSProperties}
    >
      <div className="outlined-letters multiplier-strip-segments">
        {rewardMultiL.map((multiple, index) => (
          <span
            key={index}
            style={{ flexGrow: rewardMultiW[index], background: gradientToCss(rewardMultiC[index] ?? []) }}
          >
            x{multiple}
          </span>
        ))}
      </div>
      <img ref={pointer} src={addressOf("assets/images/game/round_anchor.webp")} alt="" />
    </div>
  );
}
