import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useLayoutEffect, useRef } from "react";
import { pause, systemClock } from "../../base/clock";
import type { RewardKind } from "../../economy/reward-kinds";
import { OpeningChest } from "../../kit/opening-chest";
import { startFrom } from "../../kit/start-from";
import { useHasAppeared } from "../../navigation/navigator-view";
import { rewardItems } from "../reward-items";
import { flyGem, landingTime } from "./gem-flight";
import { grandReward } from "./task-store";
import "./grand-reward-show.css";

interface GrandRewardShowProps {
  /**
   * "present": once a day, the items fly into the box to show what it holds. "claim": the box comes here, and the items
   * fly out of it.
   */
  scene: "present" | "claim";
  box: { readonly current: Element | null };
  /** Moves an item to its counter. Called for one item after the other. */
  count: (item: RewardKind, from: Element) => Promise<void>;
  onEnd: () => void;
}

// In milliseconds.
const beforeFlyingIn = 1700;
const beforeOpening = 400;
/** The box opens first. */
const beforeFlyingOut = 750;

/** The four items of the grand reward on a band, in place of the wheel. Touches pass through it. */
export const GrandRewardShow = observer(({ scene, box, count, onEnd }: GrandRewardShowProps) => {
  const isSeen = useHasAppeared();
  const show = useRef<HTMLDivElement>(null);
  const chest = useRef<HTMLDivElement>(null);
  const items = rewardItems(grandReward);

  useLayoutEffect(() => {
    if (chest.current && box.current) startFrom(chest.current, box.current);
  }, [box]);

  // The callbacks aren't dependencies: new ones must not restart the scene.
  useEffect(() => {
    if (!isSeen) return;
    let isGone = false;
    const play = async () => {
      const pictures = [...(show.current?.querySelectorAll("img") ?? [])];
      const opened = chest.current ?? box.current;
      if (!opened) return;
      if (scene === "present") {
        await pause(systemClock, beforeFlyingIn);
        show.current?.setAttribute("data-fading", "");
        await Promise.all(pictures.map((gem, index) => flyGem(gem, opened, { direction: "there", index })));
      } else {
        await pause(systemClock, beforeFlyingOut);
        await Promise.all(pictures.map((gem, index) => flyGem(gem, opened, { direction: "back", index })));
        await pause(systemClock, 300);
        for (const [index, { kind }] of items.entries()) {
          const picture = pictures[index];
          if (picture && !isGone) await count(kind, picture);
        }
      }
      await show.current?.animate({ opacity: 0 }, { duration: 500, fill: "forwards" }).finished;
      if (!isGone) onEnd();
    };
    void play();
    return () => {
      isGone = true;
    };
  }, [scene, box, isSeen]);

  return (
    <div ref={show} className="grand-reward-show" data-scene={scene}>
      <span className="grand-reward-light" />
      {scene === "claim" && (
        <div ref={chest} className="grand-reward-chest">
          <OpeningChest delay={beforeOpening} />
        </div>
      )}
      <div className="grand-reward-band">
        {items.map(({ kind, amount, picture }, index) => (
          <span
            key={kind}
            style={
              {
                zIndex: items.length - index,
                "--landing": `${beforeFlyingOut + landingTime(index)}ms`,
                "--index": index,
              } as CSSProperties
            }
          >
            <img src={picture} alt="" />
            <span dir="ltr">+{amount}</span>
          </span>
        ))}
      </div>
    </div>
  );
});
