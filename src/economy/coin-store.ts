import { action, computed, observable } from "mobx";
import { count } from "../base/number-schemas";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { LocalStorage } from "../storage/local-storage";
import { storedKey } from "../storage/stored-key";
import { CurrencyUtils } from "./currency-utils";

const storedBalance = storedKey("config_coin_balance", count, 0);

/** The player's coins. Earnings and purchases wait until the stored balance has loaded. */
export class CoinStore {
  @observable accessor balance = 0;
  readonly ready: Promise<void>;
  private isReady = false;

  constructor(
    private readonly localStorage: Pick<LocalStorage, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEarnVirtualCurrency" | "logSpendCredits">,
  ) {
    this.ready = this.init();
  }

  @computed get balanceStr(): string {
    return CurrencyUtils.toW(this.balance);
  }

  /** Takes effect at once if the balance has loaded. `source` says what the coins are for. */
  async rewarded(amount: number, source: string): Promise<void> {
    if (!this.isReady) await this.ready;
    this.change(this.balance + amount);
    this.analytics.logEarnVirtualCurrency(source, amount, "coin");
  }

  /** Returns false, and changes nothing, if there aren't enough coins. */
  async buy(amount: number, item: string): Promise<boolean> {
    if (!this.isReady) await this.ready;
    if (this.balance < amount) return false;
    this.change(this.balance - amount);
    this.analytics.logSpendCredits(item, amount);
    return true;
  }

  private async init(): Promise<void> {
    this.load(await this.localStorage.read(storedBalance));
  }

  @action private load(balance: number): void {
    this.balance = balance;
    this.isReady = true;
  }

  @action private change(balance: number): void {
    this.balance = balance;
    void this.localStorage.write(storedBalance, balance);
  }
}
