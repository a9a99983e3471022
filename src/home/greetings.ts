import { reaction } from "mobx";
import type { AdsStore } from "../ads/ads-store";
import type { Cancel } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { fetchNamedPictures } from "../navigation/named-pictures";
import type { AnalyticsUtil } from "../reporting/analytics-util";

/** A dialog that opens by itself. */
export interface Greeting {
  /** Whether it is worth fetching. */
  mayCome(): Promise<boolean>;
  /** Fetches its code: a player who goes on meanwhile must not meet it on another page. */
  load(): Promise<unknown>;
  /** Only asked when the dialog can open at once, so a yes may count as shown. */
  isDue(): Promise<boolean>;
  /** What it gives is awaited: no other dialog opens by itself meanwhile. */
  open(): unknown;
  /** What analytics hears if the player goes on in the last moment. */
  readonly failure: string;
  /** It may also open while the player looks back at a game. */
  readonly followsGames?: boolean;
}

interface GreetingServices {
  /** Whether the player has home before them, with nothing on top. */
  readonly isAtHome: () => boolean;
  readonly ads: Pick<AdsStore, "isRewardVideoOnlyLoaded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly reportError: ReportError;
}

/** The dialogs that open by themselves when the player is at home, one at a time. */
export class Greetings {
  private last = Promise.resolve();

  constructor(
    /** The first that is due comes first. */
    private readonly greetings: readonly Greeting[],
    private readonly services: GreetingServices,
  ) {}

  /** From now on they may open: at once, whenever the player comes home, and when a video is ready. */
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
      // The player may go on while its pictures come, too.
      await fetchNamedPictures();
      // Its one answer isn't used up while the player is somewhere else.
      if (!isStillThere() || !(await greeting.isDue())) continue;
      if (isStillThere()) await greeting.open();
      else this.services.analytics.logEvent(greeting.failure);
      return;
    }
  }
}
