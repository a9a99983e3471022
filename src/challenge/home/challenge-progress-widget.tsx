import type { CSSProperties } from "react";
import { addressOf } from "../../base/address-of";
import { clamp } from "../../base/numbers";
import { pausingObserver } from "../../navigation/pausing-observer";
import { provideChallengeStore } from "../provide-challenge-store";
import { lockedPicture, monthPicture } from "../rules/challenge-pictures";
import "./challenge-progress-widget.css";

/** The month's progress, with the pictures that can be earned. */
export const ChallengeProgressWidget = pausingObserver(() => {
  const store = provideChallengeStore();
  const { selectedDay, gameDailyConfig, challengeReward, challengeRewardIconIndex } = store;
  const steps = gameDailyConfig.taskStep.slice(0, 4);
  const days = store.getFinishCountOfMonth(selectedDay);
  const month = new Date(selectedDay).getMonth() + 1;
  return (
    <div className="month-progress">
      {steps.slice(1).map((step, index) => {
        const before = steps[index] ?? 0;
        const share = clamp((days - before) / (step - before), 0, 1);
        return (
          <div key={step} className="month-progress-part" style={{ "--share": share } as CSSProperties}>
            {share > 0 && share < 1 && <b>{days}</b>}
          </div>
        );
      })}
      {steps.map((step, index) => {
        const picture = monthPicture(month, index + 1);
        // The player hasn't collected it yet.
        const isAwaited = challengeReward?.list.at(-1) === picture;
        return (
          <span
            key={step}
            className="month-progress-icon"
            style={{ "--place": index } as CSSProperties}
            data-awaited={isAwaited || undefined}
            data-new={index === challengeRewardIconIndex || undefined}
            onAnimationEnd={() => store.didShowIcon()}
          >
            {days < step || isAwaited ? (
              <>
                <img src={addressOf(lockedPicture(index + 1))} alt="" />
                <i>{step}</i>
              </>
            ) : (
              <img src={addressOf(picture)} alt="" />
            )}
          </span>
        );
      })}
    </div>
  );
});
