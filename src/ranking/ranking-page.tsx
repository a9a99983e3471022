import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { DevicesUtils } from "../device/devices-utils";
import { BackBtnV2, leavePage } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { GrowingList } from "../kit/growing-list";
import { LoadFailed } from "../kit/load-failed";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { useTurn } from "../navigation/later";
import { useIsInFront } from "../navigation/navigator-view";
import { RankingStore } from "../player/ranking-store";
import { preferenceKeys } from "../storage/preference-keys";
import { rankingShowUserInfo } from "../storage/preference-operations";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { S } from "../texts/s";
import { CountryFlag } from "./country-flag";
import { showEditPersonInfoDialog } from "./edit-person-info-dialog";
import type { LeaderboardStore } from "./leaderboard-store";
import { leaderboards } from "./leaderboards";
import { LevelBadge, PlaceMark, RankingRow, ScorePlate } from "./ranking-row";
import { RankingTabs } from "./ranking-tabs";
import { UserAvatarWidget } from "./user-avatar-widget";
import "./ranking-page.css";

interface RankingPageProps {
  needBack?: boolean;
  onBack?: () => void;
}

/** The leaderboards of the player's country and of the world, as a page of its own or as one of home's tabs. */
export const RankingPage = observer(({ needBack = false, onBack = leavePage }: RankingPageProps) => {
  const [boards] = useState(leaderboards);
  const country = DevicesUtils.countryCode();
  const isComplete = useTurn();
  useEffect(() => {
    boards.refresh();
    void introduceProfile();
  }, [boards]);
  return (
    <div className="ranking" data-route={needBack || undefined} aria-busy={!isComplete}>
      <BlockAppBar title={S.leaderboard_title} leading={needBack && <BackBtnV2 />} />
      <RankingTabs boards={boards} country={country} />
      {isComplete ? (
        <RankingList boards={boards} country={country} onBack={onBack} />
      ) : (
        <div className="ranking-list" />
      )}
      <OwnRow boards={boards} country={country} />
    </div>
  );
});

/** Asks players who have just installed the game once for their name. */
async function introduceProfile(): Promise<void> {
  const preferences = Injector.provide(SharedPreferenceHelper);
  if (await rankingShowUserInfo(preferences, systemClock)) return;
  void preferences.write(preferenceKeys.rankingShowUserInfo, true);
  await showEditPersonInfoDialog();
}

interface BoardProps {
  boards: LeaderboardStore;
  country: string;
}

const shownRows = 100;
/** In pixels, as in the stylesheet. */
const rowHeight = 60;

const RankingList = observer(({ boards, country, onBack }: BoardProps & { onBack: () => void }) => {
  const { rankingType, rankingCategory, rows, isOutOfReach } = boards;
  const { user } = Injector.provide(RankingStore);
  return (
    // A new key, so that another list starts at its top.
    <div key={`${rankingType} ${rankingCategory}`} className="ranking-list">
      {isOutOfReach && rows.length === 0 && <LoadingFailed boards={boards} onBack={onBack} />}
      <GrowingList rows={rows.slice(0, shownRows)} atOnce={Math.ceil(innerHeight / rowHeight)}>
        {({ uid, userIcon, userName, countryCode, levelInfo, score }, index) => (
          <RankingRow key={uid} isOwn={uid === user?.uid}>
            <PlaceMark place={index + 1} />
            <UserAvatarWidget avatar={userIcon} size={40} />
            <span className="player-lines">
              <bdi className="player-name">{userName}</bdi>
              <CountryFlag code={rankingType === "local" ? country : countryCode} />
            </span>
            <LevelBadge level={levelInfo} />
            <ScorePlate score={score} />
          </RankingRow>
        )}
      </GrowingList>
    </div>
  );
});

/** In milliseconds. */
const nextTry = 5000;

interface LoadingFailedProps {
  boards: LeaderboardStore;
  onBack: () => void;
}

/** Retries while it is visible, so that the list appears soon after the network is back, even without a tap. */
const LoadingFailed = observer(({ boards, onBack }: LoadingFailedProps) => {
  const isRead = useIsInFront();
  useEffect(() => {
    if (!isRead) return;
    const ask = () => void (navigator.onLine && boards.refresh());
    ask();
    const timer = setInterval(ask, nextTry);
    return () => clearInterval(timer);
  }, [boards, isRead]);
  return (
    <div className="load-notice ranking-failed">
      <LoadFailed onRetry={() => boards.refresh()} onBack={onBack} />
    </div>
  );
});

/** Always visible below the list. The avatar and the name open the profile. */
const OwnRow = observer(({ boards, country }: BoardProps) => {
  const { user, levelInfo } = Injector.provide(RankingStore);
  const place = boards.rows.find(({ uid }) => uid === user?.uid)?.ranking;
  return (
    <div className="ranking-own">
      <RankingRow isOwn>
        <PlaceMark place={place} />
        <TapEffectBtn
          className="ranking-profile"
          scale={0.96}
          onTap={showEditPersonInfoDialog}
          aria-label={S.personal_title}
        >
          <span className="ranking-profile-parts">
            {user && <UserAvatarWidget avatar={user.userIcon} size={44} />}
            <span className="player-lines">
              <bdi className="player-name">{user?.userName}</bdi>
              <span className="ranking-own-country">
                <CountryFlag code={country} />
                <img src={addressOf("assets/images/ranking/ic_change_name_pen.webp")} alt="" />
              </span>
            </span>
          </span>
        </TapEffectBtn>
        <LevelBadge level={levelInfo} />
        <ScorePlate score={user?.endlessHistory.highest.score ?? 0} />
      </RankingRow>
    </div>
  );
});
