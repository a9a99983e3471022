import { action, observable, reaction } from "mobx";
import { number } from "valibot";
import type { Cancel, Clock } from "../base/clock";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { LocalStorage } from "../storage/local-storage";
import { storedKey } from "../storage/stored-key";

const storedCounts = {
  rotate: storedKey("config_property_rotate", number(), 0),
  revert: storedKey("config_property_revert", number(), 0),
  refresh: storedKey("config_property_refresh", number(), 0),
  addOne: storedKey("config_property_addone", number(), 0),
  hint: storedKey("config_property_hint", number(), 0),
};

type Property = keyof typeof storedCounts;

const properties = Object.keys(storedCounts) as Property[];

/** The player's props. Whoever spends one lowers its count, and the store keeps it. */
export class PropertyStore {
  @observable accessor rotate = 0;
  @observable accessor revert = 0;
  @observable accessor refresh = 0;
  @observable accessor addOne = 0;
  @observable accessor hint = 0;

  readonly ready: Promise<void>;
  private readonly saved = { rotate: 0, revert: 0, refresh: 0, addOne: 0, hint: 0 };
  private cancelSave: Cancel = () => {};

  constructor(
    private readonly localStorage: Pick<LocalStorage, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEarnVirtualCurrency">,
    private readonly clock: Clock,
  ) {
    this.ready = this.init();
    reaction(
      () => properties.map((property) => this[property]),
      () => this.saveLater(),
    );
  }

  /** Adds the props and stores them at once. `source` says who gives them. */
  async rewarded(
    source: string,
    counts: Partial<Record<"refresh" | "rotate" | "hint", number>>,
  ): Promise<void> {
    await this.ready;
    for (const property of ["refresh", "rotate", "hint"] as const) {
      const count = counts[property] ?? 0;
      if (count <= 0) continue;
      this.add(property, count);
      this.analytics.logEarnVirtualCurrency(source, count, property);
    }
    await this.flush();
  }

  /** Stores what has changed without waiting for more, as when the page is hidden. */
  async flush(): Promise<void> {
    this.cancelSave();
    await this.ready;
    const changed = properties.filter((property) => this[property] !== this.saved[property]);
    await Promise.all(
      changed.map((property) => {
        this.saved[property] = this[property];
        return this.localStorage.write(storedCounts[property], this[property]);
      }),
    );
  }

  private async init(): Promise<void> {
    const stored = await Promise.all(
      properties.map((property) => this.localStorage.read(storedCounts[property])),
    );
    for (const [index, property] of properties.entries()) {
      this.saved[property] = stored[index] ?? 0;
      // Whatever has changed meanwhile comes on top.
      this.add(property, this.saved[property]);
    }
  }

  @action private add(property: Property, count: number): void {
    this[property] += count;
  }

  private saveLater(): void {
    this.cancelSave();
    this.cancelSave = this.clock.after(200, () => this.flush());
  }
}
