import { action, observable, reaction } from "mobx";
import { count } from "../base/number-schemas";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { LocalStorage } from "../storage/local-storage";
import { storedKey } from "../storage/stored-key";
import { type Prop, props } from "./reward-kinds";

/** `revert` and `addOne` are unused so far. */
const properties = [...props, "revert", "addOne"] as const;

type Property = (typeof properties)[number];

const storedCount = (property: Property) => storedKey(`config_property_${property.toLowerCase()}`, count, 0);

/** The player's props. To spend one, lower its count: the store saves it. */
export class PropertyStore {
  @observable accessor rotate = 0;
  @observable accessor revert = 0;
  @observable accessor refresh = 0;
  @observable accessor addOne = 0;
  @observable accessor hint = 0;

  readonly ready: Promise<void>;
  private isReady = false;

  constructor(
    private readonly localStorage: Pick<LocalStorage, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEarnVirtualCurrency">,
  ) {
    this.ready = this.init();
  }

  /** Takes effect at once if the counts have loaded. `source` says what the props are for. */
  async rewarded(source: string, counts: Partial<Record<Prop, number>>): Promise<void> {
    if (!this.isReady) await this.ready;
    for (const property of props) {
      const count = counts[property] ?? 0;
      if (count <= 0) continue;
      this.add(property, count);
      this.analytics.logEarnVirtualCurrency(source, count, property);
    }
  }

  private async init(): Promise<void> {
    const stored = await Promise.all(
      properties.map((property) => this.localStorage.read(storedCount(property))),
    );
    for (const [index, property] of properties.entries()) {
      reaction(
        () => this[property],
        (count) => void this.localStorage.write(storedCount(property), count),
      );
      // Adds the stored count to what has changed meanwhile.
      this.add(property, stored[index] ?? 0);
    }
    this.isReady = true;
  }

  @action private add(property: Property, count: number): void {
    this[property] += count;
  }
}
