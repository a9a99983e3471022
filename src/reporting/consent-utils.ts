import { array, type InferOutput, object, optional, string } from "valibot";
import { whole } from "../base/number-schemas";
import type { CloudServices } from "../device/cloud/cloud-services";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import type { AnalyticsUtil } from "./analytics-util";
import { Log } from "./log";

/** The kinds of consent, each with the purposes that it needs: bit 0 for purpose 1 and so on. */
const consentTypes: readonly (readonly [name: string, purposes: number])[] = [
  ["ad_storage", 0b1],
  ["analytics_storage", 0],
  ["ad_personalization", 0b1100],
  ["ad_user_data", 0b1000001],
];

const schema = object({
  /** Replaces the built-in purposes, in the same order. */
  googleDma: optional(array(whole), []),
  /** Countries, in lower case, where consents are passed on. Empty: everywhere. */
  dmaCountry: optional(array(string()), []),
});
type AnalyticsConfig = InferOutput<typeof schema>;
const analyticsConfig = { key: "analytics_config", schema, fallback: { googleDma: [], dmaCountry: [] } };

const tag = "Analytics";

/** Passes the player's consents on to the outside services. */
export class ConsentUtils {
  constructor(
    private readonly cloud: CloudServices,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
    private readonly preferences: Pick<SharedPreferenceHelper, "update">,
    private readonly device: { getPurposeConsents(): Promise<string>; countryCode(): string },
    private readonly config: { read(record: typeof analyticsConfig): AnalyticsConfig },
    private readonly settings: { readonly isDebug: boolean },
  ) {}

  /** Returns "1" or "0" for each kind of consent, or an empty text if nothing was passed on. */
  async refreshConsents(): Promise<string> {
    const { googleDma, dmaCountry } = this.config.read(analyticsConfig);
    const purposes = await this.device.getPurposeConsents();
    const country = this.device.countryCode();
    Log.i(`refreshConsents: '${purposes}' in '${country}'`, tag);
    if (!/^[01]+$/.test(purposes) || (dmaCountry.length > 0 && !dmaCountry.includes(country))) return "";

    const agreed = purposeBits(purposes);
    const consents = Object.fromEntries(
      consentTypes.map(([name, builtIn], index) => [name, ((googleDma[index] ?? builtIn) & ~agreed) === 0]),
    );
    await this.passOn(consents);
    const result = Object.values(consents).map(digit).join("");
    if ((await this.keep(result)) || this.settings.isDebug) {
      this.analytics.logEventEx("dma_gg", { parameters: { purpose: purposes, result } });
    }
    return result;
  }

  private async passOn(consents: Readonly<Record<string, boolean>>): Promise<void> {
    Log.d(`setConsents consentsData: ${JSON.stringify(consents)}`, tag);
    try {
      await this.cloud.analytics?.setConsents(consents);
    } catch (error) {
      Log.e("setConsents error!", error, tag);
    }
    this.cloud.attribution?.sharePartnerOptions("google_dma", {
      eea: "1",
      ad_personalization: digit(consents.ad_personalization),
      ad_user_data: digit(consents.ad_user_data),
    });
  }

  /** Stores the result, and returns whether it differs from the last one. */
  private async keep(result: string): Promise<boolean> {
    let last: string | undefined;
    await this.preferences.update(preferenceKeys.googleDmaResult, (kept) => {
      last = kept;
      return result;
    });
    return last !== result;
  }
}

/** The text has one character for each purpose, from purpose 1 on; the first 32 are used. */
function purposeBits(text: string): number {
  const flags = [...text.slice(0, 32)];
  return flags.reduce((bits, flag, index) => (flag === "1" ? bits | (1 << index) : bits), 0);
}

const digit = (granted = false): string => (granted ? "1" : "0");
