import { observer } from "mobx-react-lite";
import { addressOf } from "../../base/address-of";
import { S } from "../../texts/s";
import { provideChallengeStore } from "../provide-challenge-store";
import "./challenge-reward-overlay.css";

/** A picture that the month has earned waits over all of home until the player takes it. */
export const ChallengeRewardOverlay = observer(() => {
  const store = provideChallengeStore();
  const picture = store.challengeReward?.list.at(-1);
  if (!picture) return null;
  const collect = async () => {
    store.claimChallengeReward();
    try {
      const { askForRating } = await import("../../daily/rating/ask-for-rating");
      await askForRating();
    } finally {
      store.endCelebration();
    }
  };
  return (
    <button type="button" className="challenge-reward" onClick={() => void collect()}>
      <img src={addressOf(picture)} alt="" />
      {S.daily_tap_collect}
    </button>
  );
});
