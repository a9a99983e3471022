import { observer } from "mobx-react-lite";
import { addressOf } from "../../base/address-of";
import { DateUtil } from "../../base/calendar";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { formatDate } from "../../texts/format-date";
import { S } from "../../texts/s";
import { provideChallengeStore } from "../provide-challenge-store";
import { lockedPicture, monthMark } from "../rules/challenge-pictures";
import "../../kit/gradient-box.css";
import "./challenge-reward-page.css";

/** The pictures earned in each month, the latest first, and those that can still be earned this month. */
export const ChallengeRewardPage = observer(() => {
  const { challengeRewardList, selectedDay, gameDailyConfig } = provideChallengeStore();
  return (
    <div className="collections">
      <BlockAppBar title={S.challenge_collections_title} leading={<BackBtnV2 />} />
      <ul>
        {challengeRewardList.map(({ dateTimeOfYearMonth, list, count }) => {
          const month = new Date(`${dateTimeOfYearMonth}-01T00:00`);
          const toWin = DateUtil.isSameMonth(month, selectedDay)
            ? gameDailyConfig.taskStep.slice(list.length, 4)
            : [];
          return (
            <li key={dateTimeOfYearMonth} className="gradient-box">
              <h2>
                {formatDate(month, { year: "numeric", month: "long" })}
                <span>
                  <img src={addressOf(monthMark(month))} alt="" /> {count}
                </span>
              </h2>
              <div>
                {list.map((picture) => (
                  <img key={picture} src={addressOf(picture)} alt="" />
                ))}
                {toWin.map((days, index) => (
                  <span key={days}>
                    <img src={addressOf(lockedPicture(list.length + index + 1))} alt="" />
                    <b>{days}</b>
                  </span>
                ))}
              </div>
            </li>
          );
        })}
      </ul>
    </div>
  );
});
