import { useState } from "react";
import { LottieWidget } from "./lottie-widget";
import "./opening-chest.css";

/** The share of the animation after which the chest would close again. */
const opened = 0.82;

/** A chest full of rewards that opens after this many milliseconds. It fills its container. */
export function OpeningChest({ delay }: { delay: number }) {
  const [isOpen, open] = useState(false);
  return (
    <div className="opening-chest" data-open={isOpen || undefined}>
      <LottieWidget
        path="assets/lottie/progress_bar_box_reward.json"
        delay={delay}
        until={opened}
        onStart={() => open(true)}
        className="opening-chest-lid"
      />
    </div>
  );
}
