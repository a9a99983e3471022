import { action, computed, observable, observableRef, runInAction } from "mobx";
import { DateUtil } from "../base/calendar";
import type { Clock } from "../base/clock";
import { CandidateHolderConfig, getPrice } from "../config/records/candidate-holder-config";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { CoinStore } from "../economy/coin-store";
import type { HolderRules, HolderStatus } from "../puzzle/engine/holder-rules";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The endless game's holder slot: free by configuration or for new players, otherwise at a rising price. */
export class CandidateHolder implements HolderRules {
  @observableRef private accessor config = CandidateHolderConfig.fallback;
  @observable private accessor useCount = 0;
  /** `undefined` until free uses were granted. */
  @observable private accessor freeRemain: number | undefined;
  private isNewPlayer = false;

  constructor(
    private readonly coins: Pick<CoinStore, "balance" | "buy">,
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly remoteConfig: Pick<RemoteConfigUtils, "read">,
    private readonly clock: Clock,
  ) {}

  /** The price continues where the saved game left it. */
  async initialize(): Promise<void> {
    const [useCount, freeRemain, installedAt] = await Promise.all([
      this.preferences.read(preferenceKeys.holderUseCount),
      this.preferences.read(preferenceKeys.holderFreeRemain),
      this.preferences.read(preferenceKeys.firstInstallTime),
    ]);
    this.isNewPlayer = DateUtil.isToday(installedAt, this.clock.now());
    runInAction(() => {
      this.useCount = useCount ?? 0;
      this.freeRemain = freeRemain;
      this.applyConfig();
    });
  }

  @computed get price(): number {
    return getPrice(this.config, this.useCount);
  }

  status(holdsPiece: boolean): HolderStatus {
    if (holdsPiece) return "exist";
    if (this.config.freeHolder || this.freeRemain || this.price === 0) return "free";
    return this.coins.balance < this.price ? "lock" : "pay";
  }

  @action onMoveIn(): number {
    if (this.config.freeHolder) return 0;
    if (this.freeRemain) {
      this.setFreeRemain(this.freeRemain - 1);
      return 0;
    }
    const { price } = this;
    if (price > 0) void this.coins.buy(price, "holder");
    this.setUseCount(this.useCount + 1);
    return price;
  }

  /** A new game starts at the first price. */
  @action resetData(): void {
    this.applyConfig();
    this.setUseCount(0);
  }

  /** Changes of the remote configuration apply from the next game on. */
  @action private applyConfig(): void {
    this.config = this.remoteConfig.read(CandidateHolderConfig);
    const { freeHolderCount = 0 } = this.config;
    if (this.freeRemain === undefined && this.isNewPlayer && freeHolderCount > 0) {
      this.setFreeRemain(freeHolderCount);
    }
  }

  @action private setUseCount(count: number): void {
    this.useCount = count;
    void this.preferences.write(preferenceKeys.holderUseCount, count);
  }

  @action private setFreeRemain(count: number): void {
    this.freeRemain = count;
    void this.preferences.write(preferenceKeys.holderFreeRemain, count);
  }
}
