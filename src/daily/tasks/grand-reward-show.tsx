import { observer } from "mobx-react-lite";
import { useEffect, useRef } from "react";
import { pause, systemClock } from "../../base/clock";
import type { RewardKind } from "../../economy/reward-kinds";
import { useHasArrived } from "../../navigation/navigator-view";
import { rewardItems } from "../reward-items";
import { flyGem } from "./gem-flight";
import { grandReward } from "./task-store";
import "./grand-reward-show.css";

interface GrandRewardShowProps {
  /** Once a day the items fly into the box, to say what it holds. When it is claimed, they come out of it. */
  scene: "present" | "claim";
  box: { readonly current: Element | null };
  /** Counts what lies here, one item after the other. */
  count: (item: RewardKind, from: Element) => Promise<void>;
  onEnd: () => void;
}

const items = rewardItems(grandReward);

// In milliseconds.
const beforeFlyingIn = 1700;
/** The box opens first. */
const beforeFlyingOut = 750;

/** The four items of the grand reward on a band over the page. Touches go through it. */
export const GrandRewardShow = observer(({ scene, box, count, onEnd }: GrandRewardShowProps) => {
  const isSeen = useHasArrived();
  const band = useRef<HTMLDivElement>(null);

  // A scene plays to its end, whatever its callbacks are by then.
  useEffect(() => {
    if (!isSeen) return;
    let isGone = false;
    const play = async () => {
      const pictures = [...(band.current?.querySelectorAll("img") ?? [])];
      const chest = box.current;
      if (!chest) return;
      if (scene === "present") {
        await pause(systemClock, beforeFlyingIn);
        band.current?.setAttribute("data-fading", "");
        await Promise.all(pictures.map((gem, index) => flyGem(gem, chest, { direction: "there", index })));
        await pause(systemClock, 560);
        await band.current?.animate({ opacity: 0 }, { duration: 100, fill: "forwards" }).finished;
      } else {
        await pause(systemClock, beforeFlyingOut);
        await Promise.all(pictures.map((gem, index) => flyGem(gem, chest, { direction: "back", index })));
        await pause(systemClock, 300);
        for (const [index, { kind }] of items.entries()) {
          const picture = pictures[index];
          if (picture && !isGone) await count(kind, picture);
        }
      }
      if (!isGone) onEnd();
    };
    void play();
    return () => {
      isGone = true;
    };
  }, [scene, box, isSeen]);

  return (
    <div ref={band} className="grand-reward-show" data-scene={scene}>
      {items.map(({ kind, amount, picture }, index) => (
        <span key={kind} style={{ zIndex: items.length - index }}>
          <img src={picture} alt="" />
          <span dir="ltr">+{amount}</span>
        </span>
      ))}
    </div>
  );
});
