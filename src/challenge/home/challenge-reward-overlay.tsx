import { observer } from "mobx-react-lite";
import { useRef } from "react";
import { addressOf } from "../../base/address-of";
import { pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { withTimeout } from "../../base/with-timeout";
import { RouteStore } from "../../navigation/route-store";
import { S } from "../../texts/s";
import { provideChallengeStore } from "../provide-challenge-store";
import "./challenge-reward-overlay.css";

/** In milliseconds. */
const landing = 600;

/** Shows a newly earned picture over all of home until the player collects it. */
export const ChallengeRewardOverlay = observer(() => {
  const store = provideChallengeStore();
  const overlay = useRef<HTMLButtonElement>(null);
  const picture = store.challengeReward?.list.at(-1);
  if (!picture) return null;
  const collect = async () => {
    if (!overlay.current || "landing" in overlay.current.dataset) return;
    try {
      await land(overlay.current);
      store.claimChallengeReward();
      const routes = Injector.provide(RouteStore);
      const { top } = routes;
      const code = await withTimeout(import("../../daily/rating/ask-for-rating"));
      // The player may have started a game meanwhile.
      if (routes.front === top && !routes.isLoading) await code?.askForRating();
    } finally {
      store.endCelebration();
    }
  };
  return (
    <button ref={overlay} type="button" className="challenge-reward" onClick={() => void collect()}>
      <img src={addressOf(picture)} alt="" />
      <span>{S.daily_tap_collect}</span>
    </button>
  );
});

/** Fades home back in while the picture flies to its place there. */
async function land(overlay: HTMLElement): Promise<void> {
  overlay.dataset.landing = "";
  const picture = overlay.querySelector("img");
  const find = (selector: string) => overlay.parentElement?.querySelector(selector);
  // A picture earned just before a new month began is only in the collections.
  const place = find(".month-progress-icon[data-awaited]") ?? find(".challenge-card-collections");
  if (!picture || !place) return;
  const [from, to] = [picture.getBoundingClientRect(), place.getBoundingClientRect()];
  const across = to.left + to.width / 2 - from.left - from.width / 2;
  const down = to.top + to.height / 2 - from.top - from.height / 2;
  const flight = [
    { translate: "0 0", scale: 1, easing: "ease-out" },
    {
      offset: 0.3,
      translate: `${across * -0.06}px -26px`,
      scale: 1.12,
      easing: "cubic-bezier(0.5, 0, 0.6, 1)",
    },
    { translate: `${across}px ${down}px`, scale: to.width / from.width },
  ];
  picture.animate(flight, { duration: landing, fill: "forwards" });
  await pause(systemClock, landing);
}
