/*
 * Draws the wheel and turns it whenever the wheel model supplies a new turn. The disc's style
 * already holds the final angle, and an animation plays over it from the old angle to the new one.
 * The light and the celebration follow the model's own flags, not the end of the animation.
 */
import { observer } from "mobx-react-lite";
import { type Ref, useLayoutEffect, useRef } from "react";
import { addressOf } from "../../base/address-of";
import { BorderedText } from "../../kit/bordered-text";
import { LottieWidget } from "../../kit/lottie-widget";
import { rewardItems } from "../reward-items";
import { type LuckWheel, turnTime } from "./luck-wheel";
import { segments } from "./wheel-segments";
import "./luck-wheel-widget.css";

interface LuckWheelWidgetProps {
  wheel: LuckWheel;
  /** Where prizes fly off from. */
  pointerRef: Ref<HTMLImageElement>;
}

/** The luck wheel under its pointer. */
export const LuckWheelWidget = observer(({ wheel, pointerRef }: LuckWheelWidgetProps) => {
  const { turn, isBusy, celebrateAnim } = wheel;
  const disc = useRef<HTMLDivElement>(null);

  // Runs before the browser paints, so the disc isn't seen at its final angle for a moment before
  // it starts to turn.
  useLayoutEffect(() => {
    // With equal angles there is nothing to turn, and the disc doesn't swell either.
    if (turn.start === turn.end) return;
    // The disc grows by 8% and shrinks back within the first eighth of the turn. The repeated 1
    // holds its size for the rest.
    const swell = { scale: [1, 1.08, 1, 1], offset: [0, 1 / 16, 1 / 8, 1] };
    disc.current?.animate(
      { rotate: [`${turn.start}rad`, `${turn.end}rad`] },
      { duration: turnTime, easing: "cubic-bezier(0.4, 0, 0.2, 1)" },
    );
    disc.current?.animate(swell, { duration: turnTime });
  }, [turn]);

  // Prizes sit 45 degrees apart, so the third one is at 90, and they turn along with the disc.
  return (
    <div className="luck-wheel">
      {isBusy && (
        <img src={addressOf("assets/images/task/light_effect.webp")} alt="" className="luck-wheel-light" />
      )}
      {celebrateAnim && (
        <LottieWidget path="assets/lottie/big_task_reward.json" className="luck-wheel-burst" />
      )}
      <div ref={disc} className="luck-wheel-disc" style={{ rotate: `${turn.end}rad` }}>
        {segments.map(({ reward }, index) => (
          <div key={index} className="luck-wheel-prize" style={{ rotate: `${index * 45}deg` }}>
            {rewardItems(reward).map(({ picture, amount }) => (
              <span key={picture}>
                <img src={picture} alt="" />
                <BorderedText>{amount}</BorderedText>
              </span>
            ))}
          </div>
        ))}
      </div>
      <img
        ref={pointerRef}
        src={addressOf("assets/images/task/anchor.webp")}
        alt=""
        className="luck-wheel-pointer"
      />
      {celebrateAnim && <LottieWidget path="assets/lottie/ranking.json" className="luck-wheel-crown" />}
    </div>
  );
});
