import { reaction } from "mobx";
import type { AdsStore } from "../ads/ads-store";
import type { Cancel } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { fetchReferencedPictures } from "../navigation/referenced-pictures";
import type { AnalyticsUtil } from "../reporting/analytics-util";

/** A dialog that opens by itself when the player is at home. */
export interface Greeting {
  /** Whether its code is worth loading. */
  mayCome(): Promise<boolean>;
  /** Loads its code beforehand: otherwise the dialog could open after the player has moved on to another page. */
  load(): Promise<unknown>;
  /** Only called when the dialog can open at once, so returning true may count as shown. */
  isDue(): Promise<boolean>;
  /** The result is awaited, and no other dialog opens by itself until then. */
  open(): unknown;
  /** The analytics event if the player moves on just before it opens. */
  readonly failure: string;
  /** Whether it may also open while the player looks at a finished game. */
  readonly followsGames?: boolean;
}

interface GreetingServices {
  /** Whether the player sees home, with nothing on top. */
  readonly isAtHome: () => boolean;
  readonly ads: Pick<AdsStore, "isRewardVideoOnlyLoaded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly reportError: ReportError;
}

/** Opens the greetings when the player is at home, one at a time. */
export class Greetings {
  private last = Promise.resolve();

  constructor(
    /** In order of priority. */
    private readonly greetings: readonly Greeting[],
    private readonly services: GreetingServices,
  ) {}

  /** Opens greetings from now on: at once, whenever the player comes home, and when a video is ready. */
  begin(): Cancel {
    const { isAtHome, ads, reportError } = this.services;
    return reaction(
      () => isAtHome() && (ads.isRewardVideoOnlyLoaded ? "with a video" : "without one"),
      (atHome) => {
        if (!atHome) return;
        const greet = () => this.greet(this.greetings, isAtHome);
        this.last = this.last.then(greet).catch((error) => reportError(error, "greetings"));
      },
      { fireImmediately: true },
    );
  }

  afterGame(isLookingBack: () => boolean): Promise<void> {
    return this.greet(
      this.greetings.filter(({ followsGames }) => followsGames),
      isLookingBack,
    );
  }

  private async greet(greetings: readonly Greeting[], isStillThere: () => boolean): Promise<void> {
    for (const greeting of greetings) {
      if (!(await greeting.mayCome())) continue;
      await greeting.load();
      // Load the pictures, too, as the player may move on meanwhile.
      await fetchReferencedPictures();
      // `isDue` counts as shown, so don't call it while the player is somewhere else.
      if (!isStillThere() || !(await greeting.isDue())) continue;
      if (isStillThere()) await greeting.open();
      else this.services.analytics.logEvent(greeting.failure);
      return;
    }
  }
}
