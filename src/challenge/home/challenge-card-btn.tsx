import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { HeartBeat } from "../../kit/heart-beat";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { openIfStillHere } from "../../navigation/open-if-still-here";
import { pausingObserver } from "../../navigation/pausing-observer";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { formatDate } from "../../texts/format-date";
import { S } from "../../texts/s";
import { provideChallengeStore } from "../provide-challenge-store";
import { monthMark } from "../rules/challenge-pictures";
import { challengeAddress } from "./challenge-address";
import { ChallengeProgressWidget } from "./challenge-progress-widget";
import "../../kit/gradient-box.css";
import "./challenge-card-btn.css";

/** Today's challenge on home, with the month's progress and buttons for playing, the calendar and the collections. */
export const ChallengeCardBtn = pausingObserver(() => {
  const store = provideChallengeStore();
  const { selectedDay, challengeRewardList } = store;
  const open = (address: string) => void Injector.provide(RouteUtils).push(address);
  const showCalendar = () =>
    openIfStillHere(import("./challenge-calendar-dialog"), (dialog) => dialog.showChallengeCalendarDialog());
  const play = () => open(challengeAddress(selectedDay));
  return (
    <section className="gradient-box challenge-card">
      <header>
        <FitText className="challenge-card-title">{S.daily_challenge}</FitText>
        <TapEffectBtn onTap={showCalendar} aria-label={dateText(selectedDay)}>
          <span className="challenge-card-round">
            <img src={addressOf("assets/images/home/calendar.svg")} alt="" />
          </span>
        </TapEffectBtn>
        {challengeRewardList.length > 0 && (
          <TapEffectBtn
            onTap={() => open(routePaths.challengeReward.path())}
            aria-label={S.challenge_collections_title}
            className="challenge-card-collections"
          >
            <span className="challenge-card-round">
              <img src={addressOf(monthMark(selectedDay))} alt="" />
            </span>
          </TapEffectBtn>
        )}
      </header>
      {store.getFinishCountOfMonth(selectedDay) > 0 ? (
        <ChallengeProgressWidget />
      ) : (
        <FitText className="challenge-card-date">{dateText(selectedDay)}</FitText>
      )}
      {store.isDayDone ? (
        <FitText className="challenge-card-done">{S.daily_today_finished}</FitText>
      ) : (
        <TapEffectBtn onTap={play}>
          <HeartBeat>
            <GreenButtonContainer className="challenge-card-play">
              <FitText>{S.daily_task_btn_play}</FitText>
            </GreenButtonContainer>
          </HeartBeat>
        </TapEffectBtn>
      )}
    </section>
  );
});

const dateText = (day: number): string => formatDate(day, { dateStyle: "long" });
