/*
 * Shows the daily reward: a row of days, and below it either the claim buttons or a countdown to
 * the next reward. The parts share one store, and the observers redraw when it changes. A claim
 * runs through onClickClaim, which notes the tile and the time, shows a video if asked to, signs
 * in at the store and then sends coins flying to the shop's tab. When the countdown ends it
 * refreshes the store, and the buttons return once todaySignIn is no longer set.
 */
import { observer } from "mobx-react-lite";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { AdsStore } from "../../ads/ads-store";
import { logAdBtn } from "../../ads/log-ad-btn";
import { watchVideo } from "../../ads/watch-video";
import { addressOf } from "../../base/address-of";
import { DateTimeUtils } from "../../base/calendar";
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { rewardOf } from "../../economy/level-reward";
import { SoundUtil } from "../../feedback/sound-util";
import { CountDownWidget } from "../../kit/count-down-widget";
import { DashLineDecoration } from "../../kit/dash-line-decoration";
import { DialogCloseButton } from "../../kit/dialog-close-button";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { VideoIcon } from "../../kit/icons";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { AddCoinWidget } from "../../kit/visual-feast/add-coin-widget";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { S } from "../../texts/s";
import { rewardItems } from "../reward-items";
import { shopTab } from "../shop-tab";
import { provideSignInStore } from "./provide-sign-in-store";
import { dayRewards, type SignInStore, videoMultiple } from "./sign-in-store";
import "../../kit/quiet-button.css";
import "./sign-in-dialog.css";

/** The reward for coming back, opened by the player or by itself. */
export const showSignInDialog = (from: "user" | "auto"): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>((close) => <SignInDialog from={from} close={close} />, "signin", {
    barrierColor: 0xb3000000,
    transition: { name: "slide", milliseconds: 400 },
    opensByItself: from === "auto",
  });

const SignInDialog = observer(({ from, close }: { from: string; close: () => void }) => {
  const [store] = useState(provideSignInStore);
  const page = useRef<HTMLDivElement>(null);
  const days = useRef<HTMLOListElement>(null);
  const analytics = Injector.provide(AnalyticsUtil);
  // Effects run in the order they are written, so the store is refreshed before the next effect
  // marks it as shown.
  useEffect(() => {
    store.refresh();
    analytics.logEventEx("signin_dlg_imp", { itemCategory: from });
    analytics.logEvent("daily_prompt_imp");
  }, [store, from, analytics]);
  // The dialog may stay open past midnight, and then counts as shown on the new day.
  useEffect(() => store.markShown(), [store, store.nextRewardAt]);

  /** Two fingers can press both buttons: during the video, the other one does nothing. */
  const isWatching = useRef(false);
  const onClickClaim = async (withVideo: boolean) => {
    // A ref changes at once, while state would be seen only after the next render, so a second tap
    // in the same moment is stopped too.
    if (isWatching.current) return;
    // Read before the video and the sign-in, since both leave time or reason for the store to
    // change; the events then report the streak that the player saw when tapping.
    const streak = store.continuesSignInDays;
    // Days count from 1 and children from 0, so day 3 is children[2].
    const tile = days.current?.children[store.currentSelectedDay - 1];
    // The time of the tap goes to signIn, so that the store can tell which day was meant even if
    // the video ends after midnight.
    const askedAt = systemClock.now();
    analytics.logEventEx("signin_dlg_clk", { value: streak });
    logAdBtn("imp", "sign_in");
    analytics.logEvent(withVideo ? "signin_dlg_reward" : "signin_dlg_receive");
    if (withVideo) {
      analytics.logEvent("daily_prompt_ads_clk");
      logAdBtn("clk", "sign_in");
      isWatching.current = true;
      // A video that isn't earned ends the claim before signIn. The buttons stay, and the player
      // can try again or claim without a video.
      const isEarned = await watchVideo(Injector.provide(AdsStore), "sign_in");
      isWatching.current = false;
      if (!isEarned) return;
      analytics.logEventEx("daily_prompt_rewarded", { itemName: `day_${streak}` });
    }
    const coins = store.signIn(withVideo, askedAt);
    Injector.provide(SoundUtil).playOnOpenReward();
    // If the dialog was closed during the video, page.current is null: the sign-in has happened by
    // then, and only the flight is left out.
    if (page.current && tile && coins > 0) void flyToShop(page.current, coins, tile);
  };

  // The tiles use their coins as React keys, so the amounts in dayRewards have to differ from each
  // other.
  return (
    <div ref={page} className="sign-in">
      <ThemeDialogContainer className="sign-in-panel">
        <DialogCloseButton onTap={close} />
        <h1>
          <FitText smallest={12}>{S.daily}</FitText>
        </h1>
        <p>{S.sign_in_tip}</p>
        <ol ref={days} className="sign-in-days">
          {dayRewards.map((coins, index) => (
            <DayTile key={coins} store={store} day={index + 1} />
          ))}
        </ol>
        {store.todaySignIn ? <NextReward store={store} /> : <ClaimButtons onClaim={onClickClaim} />}
      </ThemeDialogContainer>
    </div>
  );
});

const DayTile = observer(({ store, day }: { store: SignInStore; day: number }) => {
  const { continuesSignInDays, currentSelectedDay } = store;
  const isLast = day === dayRewards.length;
  // With a streak of 2, the tiles of days 1 and 2 are ticked off. The last tile stands for its day
  // and those after it, as its plus sign says, so it keeps showing its coins however long the
  // streak is.
  const isClaimed = !isLast && continuesSignInDays >= day;
  const coin = dayRewards[day - 1] ?? 0;
  // rewardItems drops kinds with an amount of 0, so the list can be empty and item undefined.
  const [item] = rewardItems(rewardOf({ coin }));
  return (
    <li data-claimed={isClaimed || undefined} data-last={isLast || undefined}>
      <span className="sign-in-day">
        <FitText>{isLast ? `${S.daily_num(day)}+` : S.daily_num(day)}</FitText>
      </span>
      {isClaimed ? (
        <img src={addressOf("assets/images/task/done.webp")} alt={S.claimed} />
      ) : (
        <>
          <img src={item?.picture} alt="" />
          <strong>{coin}</strong>
        </>
      )}
      {currentSelectedDay === day && <DashLineDecoration />}
    </li>
  );
});

/**
 * The green button marks the main choice: the video if there are ads, otherwise the plain claim,
 * which is then the only button.
 */
const ClaimButtons = ({ onClaim }: { onClaim: (withVideo: boolean) => Promise<void> }) => {
  const claim = <FitText>{S.claim}</FitText>;
  const { hasAds } = Injector.provide(AdsStore);
  return (
    <div className="sign-in-foot">
      <TapEffectBtn onTap={() => onClaim(false)}>
        {hasAds ? (
          <span className="quiet-button sign-in-button">{claim}</span>
        ) : (
          <GreenButtonContainer className="sign-in-button">{claim}</GreenButtonContainer>
        )}
      </TapEffectBtn>
      {hasAds && (
        <TapEffectBtn onTap={() => onClaim(true)} aria-label={`${S.claim} x${videoMultiple}`}>
          <GreenButtonContainer className="sign-in-button">
            <VideoIcon />
            <bdi>x{videoMultiple}</bdi>
          </GreenButtonContainer>
        </TapEffectBtn>
      )}
    </div>
  );
};

/**
 * Not an observer itself. It gets a new target because SignInDialog reads nextRewardAt too, and
 * redraws its children when that changes.
 */
const NextReward = ({ store }: { store: SignInStore }): ReactNode => (
  <div className="sign-in-foot sign-in-next">
    <FitText>{S.daily_next_reward}</FitText>
    <CountDownWidget target={store.nextRewardAt} onFinished={() => store.refresh()}>
      {(left) => <time>{DateTimeUtils.formatDuration(left)}</time>}
    </CountDownWidget>
  </div>
);

/**
 * Looks up the tab at the start of each flight; the target is null if the page has no tab icon at
 * that moment.
 */
const flyToShop = (page: HTMLElement, coins: number, from: Element): Promise<void> =>
  AddCoinWidget.runAnimation(page, "assets/images/game_over/coin.webp", coins, { from, target: shopTab() });
