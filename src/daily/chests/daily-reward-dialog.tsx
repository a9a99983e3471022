/*
 * Shows the three chests and leads each from a tap to its reward. A tap has the store draw the
 * chest, at once for the first and after a video for the others. A chest that is drawn but not
 * opened brings up the reward animation, and claiming there sends the reward flying and then has
 * the store open the chest. Closing the dialog asks the store for the same, so both ways end in
 * `openReward`.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { AdsStore } from "../../ads/ads-store";
import { logAdBtn } from "../../ads/log-ad-btn";
import { watchVideo } from "../../ads/watch-video";
import { addressOf } from "../../base/address-of";
import { pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { SoundUtil } from "../../feedback/sound-util";
import { DialogCloseButton } from "../../kit/dialog-close-button";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { HeartBeat } from "../../kit/heart-beat";
import { VideoIcon } from "../../kit/icons";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { S } from "../../texts/s";
import { shopTab } from "../shop-tab";
import { getNotOpenRewardIndex } from "./daily-reward-result";
import type { DailyRewardStore } from "./daily-reward-store";
import { provideDailyRewardStore } from "./provide-daily-reward-store";
import { RewardAnimWidget } from "./reward-anim-widget";
import "./daily-reward-dialog.css";

/** The three chests of the day. */
export const showDailyRewardDialog = (): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>((close) => <DailyRewardDialog close={close} />, "daily_reward", {
    opensByItself: true,
  });

/** Each chest holds more than the one before. */
const chests = [1, 2, 3].map((number) => addressOf(`assets/images/signin/daily_reward_${number}.webp`));

const DailyRewardDialog = observer(({ close }: { close: () => void }) => {
  // Passed as an initializer, not called here, so later renders keep the same store without asking
  // for it again.
  const [store] = useState(provideDailyRewardStore);
  const page = useRef<HTMLDivElement>(null);
  const room = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // An effect may return only its cleanup, so the logging is started without being awaited.
    void logOpened();
    // A player who closes the dialog early gets the reward, too.
    return () => store.openReward();
  }, [store]);

  // The index is -1 while no chest is pending. `rewards[-1]` is then undefined, and the animation
  // below isn't rendered. If only the second chest is drawn and unopened, the index is 1.
  const drawn = getNotOpenRewardIndex(store.dailyRewardResult);
  const reward = store.dailyRewardResult.rewards[drawn];
  return (
    <div ref={page} className="chests">
      <ThemeDialogContainer className="chests-panel">
        <DialogCloseButton onTap={close} />
        <h1>
          <FitText smallest={12}>{S.daily_reward}</FitText>
        </h1>
        <div ref={room} className="chests-room">
          {chests.map((picture, index) => (
            <Chest key={picture} store={store} index={index} picture={picture} />
          ))}
        </div>
      </ThemeDialogContainer>
      {reward && (
        <RewardAnimWidget
          key={drawn}
          picture={chests[drawn] ?? ""}
          origin={() => room.current?.children[drawn]?.querySelector("img")}
          reward={reward}
          onClaim={async (from) => {
            // The flight isn't awaited. Once the store marks the chest as opened, it is no longer
            // pending and the animation is removed, so that step waits until the flight has been
            // under way for 600 ms.
            void flyReward(page.current, reward, { from, target: shopTab() });
            await pause(systemClock, 600);
            store.openReward();
          }}
        />
      )}
    </div>
  );
});

interface ChestProps {
  store: DailyRewardStore;
  index: number;
  picture: string;
}

const Chest = observer(({ store, index, picture }: ChestProps) => {
  const isOpened = store.dailyRewardResult.isOpenedList[index];
  // The loose comparison also counts an undefined entry as not drawn.
  const isDrawn = !isOpened && store.dailyRewardResult.rewards[index] != null;
  const needsVideo = index > 0;
  // Both video chests come and go together while the first one stays, so the children of the room
  // keep matching the chests' indexes, by which the animation looks up its origin.
  if (needsVideo && !Injector.provide(AdsStore).hasAds) return null;
  return (
    <TapEffectBtn
      className="chest"
      aria-label={`${S.daily_reward} ${index + 1}: ${isOpened ? S.claimed : S.claim}`}
      onTap={isOpened ? undefined : () => onClickRewardItem(store, index)}
    >
      <HeartBeat pulses={!needsVideo && !isOpened}>
        <span className="chest-picture" data-drawn={isDrawn || undefined} data-opened={isOpened || undefined}>
          <img src={picture} alt="" />
          {needsVideo && <VideoIcon />}
        </span>
      </HeartBeat>
    </TapEffectBtn>
  );
});

/**
 * Draws the tapped chest. The first is free; for the others the draw depends on the result of the
 * video. Opening comes later, from the animation or when the dialog closes.
 */
async function onClickRewardItem(store: DailyRewardStore, index: number): Promise<void> {
  const analytics = Injector.provide(AnalyticsUtil);
  const isFree = index === 0;
  Injector.provide(SoundUtil).playOnOpenReward();
  analytics.logEventEx("daily_reward_clk", { value: index });
  logAdBtn("imp", "daily_reward");
  analytics.logEvent(isFree ? "daily_reward_dlg_receive" : "daily_reward_dlg_reward");
  // Returning here keeps the advertising events below to the chests that need a video.
  if (isFree) return store.claimReward(index);

  analytics.logEvent("daily_prompt_ads_clk");
  logAdBtn("clk", "daily_reward");
  // Without a completed result nothing is drawn, so the chest stays closed and can be tapped
  // again.
  if (!(await watchVideo(Injector.provide(AdsStore), "daily_reward"))) return;
  store.claimReward(index);
  // The item name counts from 1, while the click event's value counts from 0: the second chest
  // logs value 1 and then `chest_2`.
  analytics.logEventEx("daily_prompt_rewarded", { itemName: `chest_${index + 1}` });
}

/**
 * The opening is logged before the wait, so that it doesn't depend on how long the check for a
 * loaded video takes.
 */
async function logOpened(): Promise<void> {
  const analytics = Injector.provide(AnalyticsUtil);
  analytics.logEventEx("daily_reward_dlg_imp", { itemCategory: "user" });
  analytics.logEvent("daily_prompt_imp");
  if (await Injector.provide(AdsStore).isRewardVideoLoaded())
    analytics.logEvent("daily_prompt_ads_available");
}
