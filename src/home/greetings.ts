import { reaction } from "mobx";
import type { AdsStore } from "../ads/ads-store";
import type { Cancel } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { HomeUiConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { Consent } from "./consent";
import type { AutoDialog, HomeParts } from "./home-parts";

interface GreetingServices {
  /** Whether the player has home before them, with nothing on top. */
  readonly isAtHome: () => boolean;
  readonly consent: Pick<Consent, "isSettled">;
  readonly ads: Pick<AdsStore, "hasAds" | "isRewardVideoLoaded" | "isRewardVideoOnlyLoaded">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly reportError: ReportError;
}

/** The dialogs that open by themselves when the player is at home, one at a time. */
export class Greetings {
  private last = Promise.resolve();

  constructor(
    private readonly dialogs: Pick<HomeParts, "chests" | "signIn">,
    private readonly services: GreetingServices,
  ) {}

  /** From now on they may open: at once, whenever the player comes home, and when a video is ready. */
  begin(): Cancel {
    const { isAtHome, ads, analytics, reportError } = this.services;
    analytics.logEvent("daily_prompt_should_show");
    return reaction(
      () => isAtHome() && (ads.isRewardVideoOnlyLoaded ? "with a video" : "without one"),
      (atHome) => {
        if (atHome)
          this.last = this.last.then(() => this.greet()).catch((error) => reportError(error, "greetings"));
      },
      { fireImmediately: true },
    );
  }

  /** After a game the sign-in may make up for a video that came too late at home. */
  async afterGame(isLookingBack: () => boolean): Promise<void> {
    const { signIn } = this.dialogs;
    if (!signIn || !(await this.maySignIn())) return;
    await signIn.load();
    if (!isLookingBack()) return;
    if (await signIn.isDue()) signIn.open();
  }

  private async maySignIn(): Promise<boolean> {
    const { consent, ads } = this.services;
    return (await consent.isSettled()) && (!ads.hasAds || ads.isRewardVideoLoaded());
  }

  private async greet(): Promise<void> {
    const { remoteConfig } = this.services;
    const { chests, signIn } = this.dialogs;
    const { dailyGift } = remoteConfig.read(HomeUiConfig);
    if (dailyGift && chests && (await this.offer(chests, "daily_reward_dialog_show_error"))) return;
    if (signIn && (await this.maySignIn())) await this.offer(signIn, "sign_dialog_show_error");
  }

  /** Its one answer isn't used up while the player is somewhere else. */
  private async offer(dialog: AutoDialog, failure: string): Promise<boolean> {
    const { isAtHome, analytics } = this.services;
    await dialog.load();
    if (!isAtHome() || !(await dialog.isDue())) return false;
    if (isAtHome()) await dialog.open();
    else analytics.logEvent(failure);
    return true;
  }
}
