import { AdListeners } from "./ad-listeners";
import { type AdsBridge, type AdUnit, adState } from "./ads-bridge";

/** Shows a card in place of a video, and resolves when it closes: with true if the player saw all of it. */
type ShowCard = () => Promise<boolean>;

/**
 * Replaces the ads service in builds without one: every video is a card. There are no interstitials or banners, as
 * their cards would only be in the player's way.
 */
export class StandInAds implements AdsBridge {
  private readonly states = new Map<number, number>();
  private readonly listeners = new AdListeners();
  readonly listen = this.listeners.add;
  readonly isStandIn = true;

  constructor(private readonly showCard: ShowCard) {}

  initialize = async () => true;
  setKeywords = async () => {};
  /** There is no tracking, so the player only has to accept the game's own notice. */
  isConsentSettled = async () => true;
  requestGdpr = async () => 2;
  resetGdpr = async () => false;
  openDebugger = async () => {};
  checkConsentDialogStatus = async () => 0;
  afterAcceptPrivacy = async () => {};
  hide = async () => {};
  dispose = async () => {};
  listenToImpressions = () => {};

  async load(ad: AdUnit): Promise<boolean> {
    if (this.states.has(ad.id)) return false;
    this.states.set(ad.id, adState.loaded);
    this.listeners.tell(ad, { event: "onAdLoaded" });
    return true;
  }

  async getAdState({ id }: AdUnit): Promise<number> {
    return this.states.get(id) ?? 0;
  }

  async show(ad: AdUnit): Promise<boolean> {
    if (this.states.get(ad.id) !== adState.loaded) return false;
    this.states.delete(ad.id);
    void this.play(ad);
    return true;
  }

  private async play(ad: AdUnit): Promise<void> {
    try {
      const card = this.showCard();
      this.listeners.tell(ad, { event: "onAdDisplayed" });
      const isSeen = await card;
      if (isSeen) this.listeners.tell(ad, { event: "onUserRewarded" });
      this.listeners.tell(ad, { event: "onAdHidden" });
    } catch {
      this.listeners.tell(ad, { event: "onAdDisplayFailed" });
    }
  }
}
