import type { AdEvent, AdUnit } from "../ads-bridge";
import type { AdInfo, MediationPlugin, Tell } from "./plugins";

/** Shares the plugin's only banner between all open pages: it is visible while at least one of them shows its own. */
export class SharedBanner {
  private adUnitId = "";
  private isLoaded = false;
  /** A loaded ad that hasn't been visible yet. */
  private unseen: AdInfo | undefined;
  /** Whether each banner is shown, by id. */
  private readonly banners = new Map<number, boolean>();

  constructor(
    private readonly plugin: () => MediationPlugin,
    private readonly tell: Tell,
  ) {}

  /** Returns whether it will load. */
  load({ id, adUnitId }: Pick<AdUnit, "id" | "adUnitId">): boolean {
    if (!adUnitId) return false;
    this.adUnitId = adUnitId;
    this.banners.set(id, false);
    // Events follow after the call has returned.
    if (this.isLoaded) queueMicrotask(() => this.tell("banner", "onAdLoaded", id));
    else this.plugin().createBanner(adUnitId, "bottom_center");
    return true;
  }

  show(id: number): void {
    this.banners.set(id, true);
    this.plugin().showBanner(this.adUnitId);
    this.see();
  }

  hide(id: number): void {
    this.banners.set(id, false);
    if (this.shownId === undefined) this.plugin().hideBanner(this.adUnitId);
  }

  dispose(id: number): void {
    this.hide(id);
    this.banners.delete(id);
    if (this.banners.size > 0) return;
    this.isLoaded = false;
    this.unseen = undefined;
    this.plugin().destroyBanner(this.adUnitId);
  }

  follow(event: AdEvent, info: AdInfo): void {
    if (event === "onAdLoaded") {
      this.isLoaded = true;
      this.unseen = info;
    }
    const concernsAll = event === "onAdLoaded" || event === "onAdLoadFailed";
    for (const id of this.banners.keys()) {
      if (concernsAll || id === this.shownId) this.tell("banner", event, id, info);
    }
    this.see();
  }

  private get shownId(): number | undefined {
    return [...this.banners].findLast(([, isShown]) => isShown)?.[0];
  }

  /** The plugin has no event for an appearance, so it is reported once a loaded banner is shown. */
  private see(): void {
    const id = this.shownId;
    if (!this.unseen || id === undefined) return;
    this.tell("banner", "onAdDisplayed", id, this.unseen);
    this.unseen = undefined;
  }
}
