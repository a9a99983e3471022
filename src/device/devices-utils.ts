import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { version } from "../../package.json";

type View = Pick<Window, "innerWidth" | "innerHeight" | "devicePixelRatio">;

const readDevice = async () => (await import("@capacitor/device")).Device.getInfo();

/** What the device reports about itself. Its id isn't included: each installation makes its own. */
export class DevicesUtils {
  static async getDeviceInfo() {
    const { manufacturer, model } = await readDevice();
    return {
      appIdentifier: await appIdentifier(),
      appVersion: version,
      brand: manufacturer,
      model,
      deviceType: deviceType(),
      // In the phones' format: "pt_BR".
      locale: navigator.language.replaceAll("-", "_"),
      language: navigator.language.split("-")[0] ?? "",
      deviceCountry: DevicesUtils.countryCode().toUpperCase(),
      timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    };
  }

  /** One line for feedback mails; empty if the device doesn't report it. */
  static async getDeviceInfoForFeedback(): Promise<string> {
    try {
      const { manufacturer, model, operatingSystem, osVersion } = await readDevice();
      return `${manufacturer} - ${model} - ${operatingSystem}(${osVersion})`;
    } catch {
      return "";
    }
  }

  static async getOSVersion(): Promise<string> {
    try {
      return Capacitor.isNativePlatform() ? (await readDevice()).osVersion : "unknown";
    } catch {
      return "unknown";
    }
  }

  /** "1" or "0" for each purpose of the consent form; empty if the form was never shown. */
  static async getPurposeConsents(): Promise<string> {
    // The form belongs to the phones' ads service.
    const hasForm = import.meta.env.VITE_ADS === "mediation" && Capacitor.isNativePlatform();
    return hasForm ? (await import("./purpose-consents")).readPurposeConsents() : "";
  }

  /**
   * The device's country, as two lower-case letters. A browser that only reports a language gets the country with
   * most of its speakers. Empty for larger regions.
   */
  static countryCode(locale = navigator.language): string {
    const [tag] = locale.split("@", 1);
    const { region = "" } = new Intl.Locale(tag ?? "").maximize();
    return region.length === 2 ? region.toLowerCase() : "";
  }

  /** Phones have a higher pixel density than tablets with the same number of pixels. */
  static isTablet({ innerWidth, innerHeight, devicePixelRatio }: View = window): boolean {
    const longSide = Math.max(innerWidth, innerHeight) * devicePixelRatio;
    return devicePixelRatio < 2 ? longSide >= 1000 : devicePixelRatio === 2 && longSide >= 1920;
  }
}

async function appIdentifier(): Promise<string> {
  if (!Capacitor.isNativePlatform()) return location.host;
  return (await App.getInfo()).id;
}

function deviceType(): string {
  const platform = Capacitor.getPlatform();
  if (platform === "ios") return DevicesUtils.isTablet() ? "iPad" : "iPhone";
  return platform === "android" ? "android" : "";
}
