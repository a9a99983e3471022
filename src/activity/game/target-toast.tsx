/*
 * Shows a band with a title that suits the level's type and an enlarged preview of the goal, then
 * reports through onEnd when the time is up. The component works out colours, size, centre and
 * scale at each render and hands them to the stylesheet as custom properties.
 */
import { type CSSProperties, useEffect } from "react";
import { systemClock } from "../../base/clock";
import { argbToCss, gradientToCss } from "../../base/colour";
import { centreOf } from "../../canvas/geometry";
import { CanvasPreview, type CanvasView } from "../../kit/canvas-preview";
import { FitText } from "../../kit/fit-text";
import { colorful } from "../../skins/themes/colorful";
import { S } from "../../texts/s";
import type { BALevelType } from "../rules/activity";
import "./target-toast.css";

/** In milliseconds. */
const duration = 2250;

/** The band's height below its title. */
const maxHeight = 116;

/**
 * Titles are functions so that the text is looked up when the toast renders, not when the module
 * loads.
 */
const looks: Record<BALevelType, { readonly title: () => string; readonly scale: number }> = {
  score: { title: () => S.activity_start_score, scale: 45 / 22 },
  collection: { title: () => S.daily_challenge_start_hint, scale: 1.625 },
  jigsaw: { title: () => S.activity_start_jigsaw, scale: 5 / 14 },
};

interface TargetToastProps {
  type: BALevelType;
  target: CanvasView;
  onEnd: () => void;
}

/** Shows a new level's goal large, then lets it fly to its place. Meanwhile, pieces can't be dragged. */
export function TargetToast({ type, target, onEnd }: TargetToastProps) {
  // The empty dependency list starts the timer once, on mounting. Later renders neither restart it
  // nor replace the onEnd it will call.
  useEffect(() => systemClock.after(duration, onEnd), []);
  const { title, scale: maxScale } = looks[type];
  const { rect } = target;
  // The type's scale applies unless the target would outgrow the band. A score target 50 high
  // takes 45 / 22, about 2.05; one 80 high is held to 116 / 80 = 1.45.
  const scale = Math.min(maxScale, maxHeight / rect.height);
  const { x, y } = centreOf(rect);
  const { gameOverBgGradientColors, gameOverBgBorderGradientColors } = colorful;
  // The width is already enlarged, so its inverse scale leads back to the target's real size: 40
  // wide at 1.6 gives 64px, and 64 times 0.625 is 40 again.
  const style = {
    "--fill": `radial-gradient(circle, ${gameOverBgGradientColors.map((colour) => argbToCss(colour)).join()})`,
    "--edge": gradientToCss(gameOverBgBorderGradientColors),
    "--width": `${scale * rect.width}px`,
    "--x": `${x}px`,
    "--y": `${y}px`,
    "--scale": 1 / scale,
  } as CSSProperties;
  return (
    <div className="target-toast" style={style}>
      <div className="target-toast-band">
        <FitText smallest={14}>{title()}</FitText>
      </div>
      <CanvasPreview view={target} className="target-toast-target" />
    </div>
  );
}
