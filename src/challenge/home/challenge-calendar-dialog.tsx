import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../../base/address-of";
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { SettingStore } from "../../config/setting-store";
import { TestButtonWidget } from "../../home/test-button-widget";
import { DialogCloseButton } from "../../kit/dialog-close-button";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { ChevronIcon } from "../../kit/icons";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { RouteUtils } from "../../navigation/route-utils";
import { formatDate } from "../../texts/format-date";
import { provideChallengeStore } from "../provide-challenge-store";
import { challengeAddress } from "./challenge-address";
import { dayIn, monthGrid, monthsAway } from "./month-grid";
import "./challenge-calendar-dialog.css";

const firstMonth = new Date(2021, 0, 1);

/** Every month of the challenge, with its finished days. */
export const showChallengeCalendarDialog = (): Promise<void> =>
  DialogUtils.showDialog<void>((close) => <ChallengeCalendarDialog close={close} />, {
    barrierColor: 0xa6000000,
  });

const ChallengeCalendarDialog = observer(({ close }: { close: () => void }) => {
  const store = provideChallengeStore();
  const [today] = useState(systemClock.now);
  const month = store.selectedDay;
  const previous = monthsAway(month, -1);
  const next = monthsAway(month, 1);
  const turnTo = (other: Date) => store.setSelectedDay(dayIn(other, month, today));
  // Home shows today again, except for testers, who may choose another day.
  useEffect(
    () => () => {
      if (!Injector.provide(SettingStore).isDebug) store.setSelectedDay(systemClock.now());
    },
    [store],
  );
  const play = (day: Date) => {
    close();
    void Injector.provide(RouteUtils).push(challengeAddress(day));
  };
  return (
    <ThemeDialogContainer className="challenge-calendar">
      <header>
        <MonthBtn isNext={false} month={previous} onTap={previous >= firstMonth && turnTo} />
        <h1>
          <FitText>{formatDate(month, { year: "numeric", month: "long" })}</FitText>
        </h1>
        <MonthBtn isNext month={next} onTap={Number(next) <= today && turnTo} />
      </header>
      <div className="challenge-calendar-days">
        {/* January 1st, 2023 was a Sunday. */}
        {Array.from({ length: 7 }, (_, day) => (
          <b key={`w${day}`}>{formatDate(new Date(2023, 0, 1 + day), { weekday: "narrow" })}</b>
        ))}
        {monthGrid(month).map((day, index) =>
          day && Number(day) <= today ? (
            <span key={index}>
              <TestButtonWidget onTap={() => play(day)}>
                {day.getDate()}
                {store.hadFinishDailyChallenge(day) && (
                  <img src={addressOf("assets/images/challenge/done.webp")} alt="✓" />
                )}
              </TestButtonWidget>
            </span>
          ) : (
            <span key={index} data-off>
              {day?.getDate()}
            </span>
          ),
        )}
      </div>
      <DialogCloseButton onTap={close} />
    </ThemeDialogContainer>
  );
});

interface MonthBtnProps {
  isNext: boolean;
  month: Date;
  /** `false` for months before the first one or after this one. */
  onTap: ((month: Date) => void) | false;
}

const MonthBtn = ({ isNext, month, onTap }: MonthBtnProps) => (
  <TapEffectBtn
    className="challenge-calendar-turn"
    aria-label={formatDate(month, { month: "long" })}
    onTap={onTap ? () => onTap(month) : undefined}
  >
    <span data-back={!isNext || undefined} data-off={!onTap || undefined}>
      <ChevronIcon />
    </span>
  </TapEffectBtn>
);
