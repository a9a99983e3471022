import { observer } from "mobx-react-lite";
import { addressOf } from "../../base/address-of";
import { Injector } from "../../base/injector";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { ImageContainer } from "../../kit/image-container";
import { ThemeStore } from "../../skins/theme-store";
import { formatDate } from "../../texts/format-date";
import { S } from "../../texts/s";
import { provideChallengeStore } from "../provide-challenge-store";
import { monthMark } from "../rules/challenge-pictures";
import "../../kit/gradient-box.css";
import "./challenge-reward-page.css";

/** The pictures that the months have earned, the latest first. */
export const ChallengeRewardPage = observer(() => (
  <ImageContainer item={Injector.provide(ThemeStore).gameTheme.gameBgColor} className="collections">
    <BlockAppBar title={S.challenge_collections_title} leading={<BackBtnV2 />} />
    <ul>
      {provideChallengeStore().challengeRewardList.map(({ dateTimeOfYearMonth, list, count }) => {
        const month = new Date(`${dateTimeOfYearMonth}-01T00:00`);
        return (
          <li key={dateTimeOfYearMonth} className="gradient-box">
            <h2>
              {formatDate(month, { year: "numeric", month: "long" })}
              <span>
                <img src={addressOf(monthMark(month))} alt="" /> {count}
              </span>
            </h2>
            <div>
              {[0, 1, 2, 3].map((place) => (
                <span key={place}>{list[place] && <img src={addressOf(list[place])} alt="" />}</span>
              ))}
            </div>
          </li>
        );
      })}
    </ul>
  </ImageContainer>
));
