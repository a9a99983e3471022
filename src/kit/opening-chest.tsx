import { useState } from "react";
import { LottieWidget } from "./lottie-widget";
import "./opening-chest.css";

/** Then it would close again. */
const opened = 0.82;

/** A chest full of rewards that opens after so many milliseconds. It fills its place. */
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
