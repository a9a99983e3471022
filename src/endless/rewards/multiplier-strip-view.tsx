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
  /** Called with each new multiplier that the pointer reaches. */
  onReach: (multiple: number) => void;
}

/** In milliseconds: until the strip has appeared, and for the pointer to move from one end to the other. */
const arrival = 2100;
const sweep = 1000;

/** The pointer moves back and forth over the multipliers until the player stops it. */
export function MultiplierStrip({ config, pointer, isStopped, onReach }: MultiplierStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const runs = useRef(-arrival);
  /** The last measured width. Reading it in each frame would make browsers lay out the page. */
  const width = useRef(0);

  useEffect(() => {
    const sizes = new ResizeObserver(([entry]) => {
      width.current = entry?.contentRect.width ?? 0;
    });
    sizes.observe(strip.current as HTMLDivElement);
    return () => sizes.disconnect();
  }, []);

  // A layout effect stops the pointer before the next frame: the player gets the multiplier that they saw.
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
